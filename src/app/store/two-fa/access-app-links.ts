import type { TranslateService } from '@ngx-translate/core';
import type { DispatchTarget, StoredAccount } from '@app/server/actions/auth.actions';
import { TwoFaSource } from '@app/server/actions/two-fa.actions';
import { CleanseDeviceName } from '@app/server/auth-app/device-name';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';

const registerLink = 'talvoraccess://x-callback-url/register';
const authenticateLink = 'talvoraccess://x-callback-url/authenticate';
const tokenQuery = 'dispatchTokenResponse=';
/** They only bring this app back to the front. */
const callbacks = ['success', 'error', 'cancel']
  .map((outcome) => `x-${outcome}=rodaduzaredi://x-callback-url/${outcome}&`)
  .join('');

/** The phones bound to the authenticator app as entries to pick from: the name, and below it when it was bound. */
export function toDeviceBindingItems(
  dispatchTargets: readonly DispatchTarget[] | null | undefined,
  translate: TranslateService,
): LookupListItem[] | undefined {
  return dispatchTargets?.map((target) => {
    const name = target.name ?? '';
    const title = CleanseDeviceName(name);
    const date = title ? (name.split(title)[1] ?? '').trim() : '';
    const subtitle = translate.instant('twoStepVerification.text.DeviceLinkedOn', { args: [date] }) as string;
    return { title, subtitle: date && subtitle, code: target.id, data: target };
  });
}

/** The link that opens the authenticator app with the request that the server's own link holds. */
export function buildAccessAppDeepLink(
  deeplinkToken: string | null | undefined,
  source: TwoFaSource | null | undefined,
  isIos: boolean,
): string | undefined {
  const token = deeplinkToken?.split(tokenQuery)[1];
  if (!token || deeplinkToken?.includes('x-callback-url')) {
    return undefined;
  }
  const base = source === TwoFaSource.ONBOARDING ? registerLink : authenticateLink;
  return `${base}?${isIos ? callbacks : ''}${tokenQuery}${token}`;
}

/** The phone that a request goes to: the wanted one, else the one used last, else the only one there is. */
export function selectDispatchTarget(
  storedAccount: StoredAccount | null | undefined,
  dispatchTargets: readonly DispatchTarget[] | null | undefined,
  explicitTarget?: DispatchTarget | null,
): DispatchTarget | undefined {
  const wanted = explicitTarget ?? storedAccount?.talvorAccessDispatchTarget;
  const found = dispatchTargets?.find(({ id }) => id === wanted?.id);
  return found ?? (dispatchTargets?.length === 1 ? dispatchTargets[0] : undefined);
}
