import { Injectable } from '@angular/core';
import { State } from '@ngxs/store';
import { WizardDataState } from '@app/interaction/flow/wizard-data.state';
import { BrokerageAccountConfirmationState } from './brokerage-account-confirmation.state';
import { BrokerageAccountDetailsState } from './brokerage-account-details.state';
import { BrokerageAccountLocationState } from './brokerage-account-location.state';
import { BrokerageAccountSummaryState } from './brokerage-account-summary.state';
import { BrokerageDetailsState } from './brokerage-details.state';
import { BrokerageTaxpayerDetailsState } from './brokerage-taxpayer-details.state';

const brokerageAccountStateChildren = [
  BrokerageAccountLocationState,
  BrokerageAccountDetailsState,
  BrokerageDetailsState,
  BrokerageTaxpayerDetailsState,
  BrokerageAccountSummaryState,
  BrokerageAccountConfirmationState,
];

/** A brokerage account while it is entered, one child for each call of the server. */
@State({ name: 'brokerageAccount', children: brokerageAccountStateChildren })
@Injectable()
export class BrokerageAccountState extends WizardDataState {}

/** The parent before its children. */
export const brokerageAccountStates = [BrokerageAccountState, ...brokerageAccountStateChildren];
