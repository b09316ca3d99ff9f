import * as agreements from './agreements/agreements.ts';
import * as bankAccounts from './accounts/bank-accounts.ts';
import * as cashAccounts from './accounts/cash-accounts.ts';
import * as boot from './boot/boot.ts';
import * as callCenter from './call-center/call-center.ts';
import * as communications from './communications/communications.ts';
import * as documents from './documents/documents.ts';
import * as germanTax from './german-tax/german-tax.ts';
import * as taxElections from './elections/tax-elections.ts';
import * as globalization from './globalization/globalization.ts';
import * as login from './login/login.ts';
import * as loginMessages from './login/login-messages.ts';
import * as monitoring from './monitoring/monitoring.ts';
import * as plans from './plans/plans.ts';
import * as orderCancellation from './transactions/order-cancellation.ts';
import * as orderEntry from './order-entry/order-entry.ts';
import * as identifier from './personal-data/identifier.ts';
import * as personalData from './personal-data/personal-data.ts';
import * as portfolio from './portfolio/portfolio.ts';
import * as preferences from './preferences/preferences.ts';
import * as flexibleForms from './server-forms/flexible-forms.ts';
import * as serverTasks from './server-forms/tasks.ts';
import type { Services } from './services.ts';
import * as sharePrice from './share-price/share-price.ts';
import * as taskLibrary from './tasks/task-library.ts';
import * as tasks from './tasks/tasks.ts';
import * as transactions from './transactions/transactions.ts';
import * as twoFa from './two-fa/two-fa.ts';
import * as wizard from './wizard/wizard.ts';

const controllers = [
  boot,
  callCenter,
  globalization,
  login,
  loginMessages,
  monitoring,
  preferences,
  twoFa,
  wizard,
  communications,
  portfolio,
  sharePrice,
  documents,
  plans,
  tasks,
  taskLibrary,
  agreements,
  serverTasks,
  flexibleForms,
  transactions,
  orderCancellation,
  orderEntry,
  bankAccounts,
  cashAccounts,
  germanTax,
  personalData,
  identifier,
  taxElections,
];

export function registerControllers(services: Services): void {
  controllers.forEach((controller) => controller.register(services));
}
