import { EnvironmentBaseUrl, EnvironmentSelector } from './build-config';

describe('EnvironmentSelector', () => {
  afterEach(() => EnvironmentSelector.set());

  it.each([
    ['UATNA', 'UATNA'],
    ['SIT', 'PROD'],
    ['TST', 'PROD'],
    [undefined, 'PROD'],
  ])('takes %s as %s', (asked, chosen) => {
    EnvironmentSelector.set('DEMO');
    EnvironmentSelector.set(asked);
    expect(EnvironmentSelector.name).toBe(chosen);
  });

  it('gives base addresses from which the host root can be cut', () => {
    for (const address of Object.values(EnvironmentBaseUrl)) {
      expect(address.slice(0, -23)).toMatch(/^https?:\/\/[^/]+\/$/);
    }
  });
});
