import { ListItemType, type LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';

export const TriedEverythingOption = {
  CONTACT_US: 'contact-us',
  RESET_ACCOUNT: 'reset-account',
  LOGIN_USING_PHONE: 'login-using-phone',
} as const;

const action = (code: string, title: string): LookupListItem => ({ code, title, type: ListItemType.ACTION });

/** The ways out for a participant who cannot give the second factor. */
export function buildTriedEverythingOptions(withLoginUsingPhone = false): LookupListItem[] {
  return [
    { code: '', title: 'login.label.TriedEverything', type: ListItemType.DIVIDER },
    ...(withLoginUsingPhone ? [action(TriedEverythingOption.LOGIN_USING_PHONE, 'login.label.LoginUsingPhone')] : []),
    action(TriedEverythingOption.CONTACT_US, 'login.label.ContactUsModal'),
    action(TriedEverythingOption.RESET_ACCOUNT, 'login.label.ResetAccount'),
  ];
}
