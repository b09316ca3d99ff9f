/*
 * Checks which environment names are accepted, and that base addresses and the app identifier have
 * the form other code relies on.
 */
import capacitor from '../../../../capacitor.config.json';
import { EnvironmentBaseUrl, EnvironmentSelector } from './build-config';
import { settings } from './settings';

describe('EnvironmentSelector', () => {
  afterEach(() => EnvironmentSelector.set());

  it.each([
    ['UATNA', 'UATNA'],
    ['SIT', 'PROD'],
    ['TST', 'PROD'],
    [undefined, 'PROD'],
  ])('takes %s as %s', (asked, chosen) => {
    // Starts from a choice other than the fallback, so that `PROD` cannot merely be left over.
    EnvironmentSelector.set('DEMO');
    EnvironmentSelector.set(asked);
    expect(EnvironmentSelector.name).toBe(chosen);
  });

  it('gives base addresses from which the host root can be cut', () => {
    for (const address of Object.values(EnvironmentBaseUrl)) {
      // The last 23 characters are `TalvorPlusParticipant2/`; the slash before them stays with the
      // host.
      expect(address.slice(0, -23)).toMatch(/^https?:\/\/[^/]+\/$/);
    }
  });
});

it('gives a phone the app under the identifier that its settings name', () => {
  expect(capacitor.appId).toBe(settings.packageIdentifier);
});
