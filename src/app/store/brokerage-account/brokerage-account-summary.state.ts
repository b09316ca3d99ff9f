import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import { loadInto } from '@app/server/errors/load-into';
import { stillEntered } from '@app/server/errors/still-entered';
import { WebApiService } from '@app/server/web-api/web-api.service';
import type { SummarySection } from '../bank-accounts/summary-section';
import type { MaskedAddress } from '../bank-accounts/taxpayer';
import { BrokerageAccountDetailsState as DetailsState } from './brokerage-account-details.state';
import { BrokerageAccountLocationState as LocationState } from './brokerage-account-location.state';
import { toSummarySections } from './brokerage-account-summary';
import { type BrokerageAccountAnswer, BrokerageAccountEndpoint as Endpoint } from './brokerage-account-wizard';
import { BrokerageDetailsState } from './brokerage-details.state';
import { BrokerageTaxpayerDetailsState as TaxpayerState } from './brokerage-taxpayer-details.state';

export class BrokerageAccountRequestBrokerageAccountSummary {
  static readonly type = '[Brokerage Account] Request Brokerage Account Summary';
}

export interface BrokerageAccountSummaryStateModel {
  details: SummarySection[];
  messages: ServerMessage[] | null;
  twoFaRequired?: boolean | null;
}

type Model = BrokerageAccountSummaryStateModel;

/** The account as the server has understood it. */
@State<Model>({ name: 'brokerageAccountSummary', defaults: { details: [], messages: [] } })
@Injectable()
export class BrokerageAccountSummaryState {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getBrokerageAccountSummaryTwoFaRequired({ twoFaRequired }: Model): boolean {
    return !!twoFaRequired;
  }

  @Selector()
  static getSummaryDetails({ details }: Model): SummarySection[] {
    return details;
  }

  @Selector()
  static getMessages({ messages }: Model): ServerMessage[] | null {
    return messages;
  }

  /** Brings the server what it lacks: the tax numbers, or else the bank that the step before them would have sent. */
  @Action(BrokerageAccountRequestBrokerageAccountSummary)
  requestBrokerageAccountSummary(context: StateContext<Model>): Observable<unknown> {
    const isTaxpayerSkipped = this.store.selectSnapshot(BrokerageDetailsState.canSkipTaxpayerDetailsStep);
    const action = isTaxpayerSkipped ? Endpoint.VERIFY : Endpoint.TIN;
    const getRequest = () =>
      isTaxpayerSkipped
        ? { bankAccount: { bank: this.select(BrokerageDetailsState.getEnteredBrokerageBankDetails) } }
        : this.getTaxpayerRequest();
    return this.webApi.post<BrokerageAccountAnswer>(Endpoint.CONTROLLER, action, getRequest()).pipe(
      loadInto(
        this,
        context,
        (answer) => ({
          twoFaRequired: answer.twoFaRequired,
          details: toSummarySections(answer, {
            isBankCodeRequired: this.select(BrokerageDetailsState.isBankCodeRequired),
            isClearingInformationShown: !this.select(DetailsState.canSkipBrokerageDetailsStep),
            clearingInformationLabel: this.select(DetailsState.hasTransferBrokerList)
              ? 'bankAccounts.label.DTCCode'
              : this.select(DetailsState.getClearingInformationLabel),
            isEmailShown: !!this.select(DetailsState.isEnableEmailAddress),
          }),
          messages: answer.messages?.entries ?? null,
        }),
        { expects: 'bankAccount', isStillWanted: stillEntered(getRequest) },
      ),
    );
  }

  private getTaxpayerRequest() {
    const tin = this.select(TaxpayerState.getEnteredTin);
    return {
      tinInfo: { country: this.select(LocationState.getSelectedCountry), tin, tinReenter: tin },
      spouseTinInfo: this.select(BrokerageDetailsState.isJointAccount) ? this.getSpouseRequest() : null,
    };
  }

  private getSpouseRequest() {
    const germanTaxLiable = this.select(TaxpayerState.isSpouseGermanTaxable);
    const tin = germanTaxLiable === true ? this.select(TaxpayerState.getEnteredSpouseTin) : null;
    const copyParticipantAddress = this.select(TaxpayerState.isSpouseAddressSameAsParticipant);
    return {
      title: this.select(TaxpayerState.getEnteredSpouseTitle),
      firstName: this.select(TaxpayerState.getEnteredSpouseFirstName),
      lastName: this.select(TaxpayerState.getEnteredSpouseLastName),
      dateOfBirth: this.select(TaxpayerState.getEnteredSpouseDateOfBirth),
      tin,
      tinReenter: tin,
      germanTaxLiable,
      address:
        copyParticipantAddress === true ? this.getSharedAddress() : this.select(TaxpayerState.getEnteredSpouseAddress),
      copyParticipantAddress,
    };
  }

  /** The participant's address; all else, the country too, stays as the server has it for the spouse. */
  private getSharedAddress(): MaskedAddress {
    const { street, postalCode, city, region } = this.select(TaxpayerState.getReceivedTinInfo)?.address ?? {};
    const noLine = { $type: 'AnonymizableOfString', displayValue: null, value: null };
    return {
      ...this.select(TaxpayerState.getReceivedSpouse)?.address,
      street: (street ?? []).map((line) => line ?? noLine),
      postalCode,
      city,
      region,
    };
  }

  private select<T>(selector: (...args: never[]) => T): T {
    return this.store.selectSnapshot(selector as (state: unknown) => T);
  }
}
