import { refusal } from '../answers.ts';
import {
  type Account,
  accountsOfType,
  accountWithId,
  deleteAccount,
  makeDefault,
  toBankAccount,
} from '../participants/accounts.ts';
import type { Call, Services } from '../services.ts';
import { brokerageWizard } from './brokerage-wizard.ts';
import { currentEntry } from './entry.ts';
import { legacyCashWizard } from './legacy-cash-wizard.ts';

type Wizard = Record<string, (call: Call<never>) => unknown>;

/** Wizards that share the addresses of this controller; the first call says which one it is. */
const wizards: Partial<Record<Account['accountType'], Wizard>> = {
  CASH: legacyCashWizard,
  DEPOT: brokerageWizard,
};

const steps = ['details', 'bank', 'bankSearch', 'verify', 'tin'];

export function register(services: Services): void {
  services.get('bankAccounts', 'list', ({ participant }) => ({
    cashAccounts: accountsOfType(participant, 'CASH').map(toBankAccount),
    brokerageAccounts: accountsOfType(participant, 'DEPOT').map(toBankAccount),
  }));
  services.post<{ id: string }>('bankAccounts', 'default', (call) => makeDefault(call.participant, knownAccount(call)));
  services.post<{ id: string }>('bankAccounts', 'delete', (call) =>
    deleteAccount(call.participant, knownAccount(call)),
  );

  services.post<{ bankAccount: { accountType: Account['accountType'] } }>('bankAccounts', 'get', (call) =>
    answerStep(call.body.bankAccount.accountType, 'get', call as Call<unknown> as Call<never>),
  );
  const answerCurrent = (step: string) => (call: Call<never>) =>
    answerStep(currentEntry(call).account.accountType, step, call);
  steps.forEach((step) =>
    services.post('bankAccounts', step, answerCurrent(step), { types: ['Object', 'BankAccountRequest'] }),
  );
  services.post('bankAccounts', 'save', answerCurrent('save'), { types: ['bankAccount'] });
}

function answerStep(accountType: Account['accountType'], step: string, call: Call<never>): unknown {
  const answer = wizards[accountType]?.[step];
  if (!answer) {
    throw refusal(404, 'RESOURCE_NOT_FOUND', `No wizard for ${accountType} accounts has the step "${step}".`);
  }
  return answer(call);
}

function knownAccount({ participant, body }: Call<{ id: string }>): Account {
  const account = accountWithId(participant, body.id);
  if (!account) {
    throw refusal(404, 'RESOURCE_NOT_FOUND', 'This account no longer exists.');
  }
  return account;
}
