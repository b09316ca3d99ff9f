import {
  formatPhoneNumber,
  getPhoneValidity,
  toE164PhoneNumber,
  toInternationalPhoneNumber,
} from './phone-number-rules';

const london = { phoneNumber: '+442079460958', formattedNumber: '20 7946 0958', prefix: '+44', countryCode: 'GB' };

describe('phone number rules', () => {
  it.each([
    ['020 7946 0958', 'GB'],
    ['+44 20 7946 0958', 'CH'],
    ['0044 20 7946 0958', 'CH'],
    ['+44 20 7946 0958', null],
  ])('formats %s entered for %s', (number, country) => {
    expect(formatPhoneNumber(number, country)).toEqual(london);
  });

  it('keeps a text that is no number and an invalid one without a guess', () => {
    const kept = { phoneNumber: 'call me', formattedNumber: 'call me' };
    expect(formatPhoneNumber('call me', 'CH')).toEqual({ ...kept, prefix: '+41', countryCode: 'CH' });
    expect(formatPhoneNumber('call me', 'XX')).toEqual({ ...kept, prefix: null, countryCode: 'XX' });
    expect(formatPhoneNumber('030 1234567O', 'DE').phoneNumber).toBe('030 1234567O');
    expect(formatPhoneNumber('+41 44 123', 'GB')).toMatchObject({ phoneNumber: '+4144123', formattedNumber: '44123' });
  });

  it.each([
    ['044 668 18 00', 'CH', 'VALID'],
    ['0900 123 456', 'CH', 'PREMIUM'],
    ['044 123', 'CH', 'UNKNOWN'],
    ['044 668 18 0x', 'CH', 'INVALID'],
    ['030 1234567O', 'DE', 'INVALID'],
    ['044 668 18 00 ext. 5', 'CH', 'INVALID'],
    ['', 'CH', 'INVALID'],
    ['044 668 18 00', null, 'INVALID'],
  ])('judges %s of %s as %s', (number, country, validity) => {
    expect(getPhoneValidity(number, country)).toBe(validity);
  });

  it('gives the forms to send, and the one to edit', () => {
    expect(toInternationalPhoneNumber('020 7946 0958', 'GB')).toBe('+442079460958');
    expect(toInternationalPhoneNumber('020 7946 0958', 'GB', false)).toBe('2079460958');
    expect(toE164PhoneNumber('020 7946 0958', 'GB')).toBe('+442079460958');
    expect(toE164PhoneNumber('020 7', 'GB')).toBeNull();
  });
});
