import type { StartPoint } from './account-start-step.component';

const points: StartPoint[] = [
  {
    iconName: 'checkmark-circle-outline',
    title: 'bankAccounts.text.BankAccountInitializationText',
    text: 'bankAccounts.text.BankAccountInitializationSubtext',
  },
  {
    iconName: 'checkmark-circle-outline',
    title: 'bankAccounts.text.BankAccountInitializationContent',
    text: 'bankAccounts.text.BankAccountInitializationSubContent',
  },
];
const security: StartPoint = {
  iconName: 'shield-half-outline',
  title: 'bankAccounts.text.BankAccountInitializationSecurity',
  text: 'bankAccounts.text.BankAccountInitializationSubSecurity',
};

/** What a participant has at hand before entering a cash account; a phone only where the change is confirmed by it. */
export function cashStartPoints(isTwoFaRequired: boolean | null): StartPoint[] {
  return isTwoFaRequired ? [...points, security] : points;
}
