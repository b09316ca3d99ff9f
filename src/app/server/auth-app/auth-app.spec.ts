/*
 * Checks by tables how server answers become a status and how device names lose their date.
 */
import { UnpackStatus } from './auth-app-status';
import { CleanseDeviceName } from './device-name';

it.each<[string, Parameters<typeof UnpackStatus>]>([
  ['UNKNOWN', []],
  ['UNKNOWN', [' ']],
  ['UNKNOWN', ['toString']],
  ['NOT_FOUND', ['dispatchTargetNotFound']],
  ['DISPATCHED', ['tokenCreated']],
  ['AUTHENTICATING', ['clientAuthenticating']],
  ['CANCELED', ['failed', null, '3', 1498]],
  ['FAILED', ['failed', null, 16, 1498]],
  ['EXPIRED', ['failed', null, 3, 1408]],
  ['EXPIRED', ['failed', 'tokenTimedOut']],
  ['FAILED', ['failed']],
  ['SUCCEEDED', ['succeeded']],
])('a request is %s after %j', (status, answer) => expect(UnpackStatus(...answer)).toBe(status));

// February 31 is no date, so that name stays whole. A name that is nothing but a date stays too,
// since no words would be left.
it.each([
  ['iPhone of Elin 2024-11-05 14:32 +01:00', 'iPhone of Elin'],
  ['Pixel 8 2024-11-05T14:32:10+0100', 'Pixel 8'],
  ['Galaxy S21 05.11.2024 14:32', 'Galaxy S21'],
  ['Mate 40 2021年3月4日', 'Mate 40'],
  ['Phone 2024-02-31', 'Phone 2024-02-31'],
  ['iPhone 15', 'iPhone 15'],
  ['2024-11-05 14:32', '2024-11-05 14:32'],
  ['', ''],
  [null, null],
])('the phone "%s" is called "%s"', (name, shown) => expect(CleanseDeviceName(name)).toBe(shown));
