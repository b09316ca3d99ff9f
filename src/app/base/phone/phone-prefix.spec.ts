import { getCountries, getCountryCallingCode } from 'libphonenumber-js';
import { getPhonePrefix } from './phone-prefix';

describe('getPhonePrefix', () => {
  it('agrees with the phone number library on every country', () => {
    const countries = getCountries();
    expect(countries.length).toBeGreaterThan(200);
    expect(countries.map((country) => [country, getPhonePrefix(country)])).toEqual(
      countries.map((country) => [country, '+' + getCountryCallingCode(country)]),
    );
  });

  it.each([null, undefined, '', 'XX', 'ch'])('gives nothing for %s', (country) => {
    expect(getPhonePrefix(country)).toBe('');
  });
});
