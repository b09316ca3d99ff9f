/*
 * Checks how the link into the authenticator app is built from the server's link, and which phone
 * a request is sent to.
 */
import { TwoFaSource } from '@app/server/actions/two-fa.actions';
import { buildAccessAppDeepLink, selectDispatchTarget } from './access-app-links';

/**
 * Holds an escaped slash and trailing equals signs, all of which must come through unchanged.
 */
const link = 'https://access.example/open?dispatchTokenResponse=a%2Fb==';
const callbacks = ['success', 'error', 'cancel']
  .map((end) => `x-${end}=rodaduzaredi://x-callback-url/${end}&`)
  .join('');

// Only onboarding registers; the other sources authenticate. The callbacks appear on iOS alone.
it.each([
  [link, TwoFaSource.CHALLENGE, false, 'authenticate?dispatchTokenResponse=a%2Fb=='],
  [link, TwoFaSource.ONBOARDING, false, 'register?dispatchTokenResponse=a%2Fb=='],
  [link, TwoFaSource.AUTH, true, `authenticate?${callbacks}dispatchTokenResponse=a%2Fb==`],
])('%s opens the app from %s (iOS: %s) by %s', (token, source, isIos, opened) =>
  expect(buildAccessAppDeepLink(token, source, isIos)).toBe(`talvoraccess://x-callback-url/${opened}`),
);

// The last one does hold a token, but is refused because it is already an x-callback-url link.
it.each([undefined, null, 'no token', 'dispatchTokenResponse=', 'x://x-callback-url/?dispatchTokenResponse=a'])(
  '%s opens nothing',
  (token) => expect(buildAccessAppDeepLink(token, TwoFaSource.CHALLENGE, true)).toBeUndefined(),
);

it('sends a request to the wanted phone, the one used last or the only one', () => {
  const [a, b] = ['a', 'b'].map((id) => ({ id, name: id }));
  const account = { userId: '1', talvorAccessDispatchTarget: { id: 'b', name: 'old name' } };
  // The stored name is outdated, so the match must go by id and return the entry from the list.
  expect(selectDispatchTarget(account, [a, b])).toBe(b);
  expect(selectDispatchTarget(account, [a, b], a)).toBe(a);
  // The stored phone is no longer in the list, so the only one left is taken.
  expect(selectDispatchTarget(account, [a])).toBe(a);
  expect(selectDispatchTarget(null, [a, b])).toBeUndefined();
  expect(selectDispatchTarget(account, null, a)).toBeUndefined();
});
