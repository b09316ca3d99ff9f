import type { Routes } from '@angular/router';
import { BrokerageAccountStep } from '@app/store/brokerage-account/brokerage-account-wizard';
import { BrokerageAccountConfirmationComponent } from './brokerage-account-confirmation.component';
import { BrokerageAccountDetailsComponent } from './brokerage-account-details.component';
import { BrokerageAccountLocationComponent } from './brokerage-account-location.component';
import { BrokerageAccountStartComponent } from './brokerage-account-start.component';
import { BrokerageAccountTypeComponent } from './brokerage-account-type.component';
import { BrokerageAccountComponent } from './brokerage-account.component';
import { BrokerageDetailsComponent } from './brokerage-details.component';
import { BrokerageSummaryComponent } from './brokerage-summary.component';
import { BrokerageTaxpayerDetailsComponent } from './brokerage-taxpayer-details.component';

export const brokerageAccountRoutes: Routes = [
  {
    path: '',
    component: BrokerageAccountComponent,
    children: [
      { path: BrokerageAccountStep.START, component: BrokerageAccountStartComponent },
      { path: BrokerageAccountStep.ACCOUNT_LOCATION, component: BrokerageAccountLocationComponent },
      { path: BrokerageAccountStep.ACCOUNT_TYPE, component: BrokerageAccountTypeComponent },
      { path: BrokerageAccountStep.ACCOUNT_DETAILS, component: BrokerageAccountDetailsComponent },
      { path: BrokerageAccountStep.BROKERAGE_DETAILS, component: BrokerageDetailsComponent },
      { path: BrokerageAccountStep.TAXPAYER_DETAILS, component: BrokerageTaxpayerDetailsComponent },
      { path: BrokerageAccountStep.SUMMARY, component: BrokerageSummaryComponent },
      { path: BrokerageAccountStep.CONFIRMATION, component: BrokerageAccountConfirmationComponent },
    ],
  },
];
