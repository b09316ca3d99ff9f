/*
 * Checks that number fields are converted for a request independently of the display settings: a
 * point parts decimals even where the participant's own sign is a comma.
 */
import { Globalization } from './globalization';
import { defaultGlobalizationInfo } from './globalization-info';
import { toRequestNumber } from './request-number';

describe('the value of a number field in a request', () => {
  // The settings are shared, so the defaults are put back after each case.
  afterEach(() => (Globalization.GlobalizationInfo = defaultGlobalizationInfo()));

  it.each([
    ['12.5', 12.5],
    ['-0.125', -0.125],
    [1234.5, 1234.5],
    [0, 0],
    ['0', 0],
    ['', null],
    [null, null],
    [undefined, null],
  ])('%o is %o, also where a comma separates decimals', (value, expected) => {
    Globalization.GlobalizationInfo = {
      ...defaultGlobalizationInfo(),
      numberDecimalSeparator: ',',
      numberGroupSeparator: '.',
    };
    expect(toRequestNumber(value)).toBe(expected);
  });

  it('never sends nothing for something that cannot be read', () => {
    expect(() => toRequestNumber('12,5')).toThrow();
    // Number would read a blank text as 0, hence the separate check behind this case.
    expect(() => toRequestNumber(' ')).toThrow();
  });
});
