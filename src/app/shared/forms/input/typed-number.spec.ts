import { Globalization } from '@app/base/formatting';
import { keepNumber, readNumber, showNumber } from './typed-number';

const formats = { de: [',', '.'], en: ['.', ','], ch: ['.', "'"] } as const;

function writeNumbersAs(format: keyof typeof formats): void {
  const [numberDecimalSeparator, numberGroupSeparator] = formats[format];
  Globalization.GlobalizationInfo = {
    ...Globalization.GlobalizationInfo,
    numberDecimalSeparator,
    numberGroupSeparator,
  };
}

describe('an entered number', () => {
  it.each([
    // A key: point and comma both separate decimals, whatever the keypad offers.
    ['de', true, '12,5', '12,5', '12.5'],
    ['de', true, '12.5', '12,5', '12.5'],
    ['en', true, '12,5', '12.5', '12.5'],
    ['de', true, '1.234', '1,23', '1.23'],
    ['de', true, '12,', '12,', '12'],
    // A pasted text may separate its groups.
    ['de', false, '1.234', '1234', '1234'],
    ['de', false, '1.234.567,89', '1234567,89', '1234567.89'],
    ['de', false, '1,234.56', '1234,56', '1234.56'],
    ['de', false, '0.125', '0,12', '0.12'],
    ['en', false, '1,234', '1234', '1234'],
    ['en', false, '1.234', '1.23', '1.23'],
    ['ch', false, "CHF 1'234.50", '1234.50', '1234.50'],
    ['en', false, '-5', '-5', '-5'],
    ['en', false, '.5', '0.5', '0.5'],
    ['en', false, 'abc', '', ''],
    ['en', false, '012345', '012345', '012345'],
  ] as const)('%s, typed %s: %s shows as %s and is sent as %s', (format, isTyped, text, shown, sent) => {
    writeNumbersAs(format);
    const kept = keepNumber(text, isTyped, 2);
    expect([kept, readNumber(kept)]).toEqual([shown, sent]);
  });

  it('loses its decimals where none are allowed', () => {
    writeNumbersAs('de');
    expect(keepNumber('12,50', false, 0)).toBe('12');
  });

  it('is shown in the own format whether the form holds a number or a text', () => {
    writeNumbersAs('de');
    expect([12.5, '12.5', 0, null].map(showNumber)).toEqual(['12,5', '12,5', '0', '']);
  });
});
