import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { FsaRequestType } from '@app/base/enums';
import type { ServerMessage } from '@app/base/types';
import { loadInto } from '@app/server/errors/load-into';
import { stillEntered } from '@app/server/errors/still-entered';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { toFilledSection, type SummaryEntry, type SummarySection } from '../bank-accounts/summary-section';
import { FsaTaxpayerDetailsState } from './fsa-taxpayer-details.state';
import { GermanTaxEndpoint as Endpoint } from './fsa-wizard';
import { type GermanTaxAnswer, type GermanTaxResponse, wrapFsaAmounts } from './german-tax.types';

export class FsaRequestFsaSummary {
  static readonly type = '[FSA] Request FSA Summary';
}

export interface FsaSummaryStateModel {
  details: SummarySection[] | null;
  messages: ServerMessage[] | null;
}

type Model = FsaSummaryStateModel;

/** The request as the server has understood it. */
@State<Model>({ name: 'fsaSummaryState', defaults: { details: null, messages: null } })
@Injectable()
export class FsaSummaryState {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);
  private readonly translateService = inject(TranslateService);

  @Selector()
  static getMessages({ messages }: Model): ServerMessage[] | null {
    return messages;
  }

  @Selector()
  static getFsaDetails({ details }: Model): SummarySection[] | null {
    return details;
  }

  @Action(FsaRequestFsaSummary)
  requestFsaSummary(context: StateContext<Model>): Observable<unknown> {
    const getRequest = () => this.store.selectSnapshot(FsaTaxpayerDetailsState.getRequestPayload);
    return this.webApi.post<GermanTaxAnswer>(Endpoint.CONTROLLER, Endpoint.VERIFY, getRequest()).pipe(
      loadInto(
        this,
        context,
        (answer) => ({
          details: this.getFsaSummaryDetails(wrapFsaAmounts(answer)),
          messages: answer.messages?.entries ?? null,
        }),
        { expects: 'fsaInfo', isStillWanted: stillEntered(getRequest) },
      ),
    );
  }

  private getFsaSummaryDetails({ fsaInfo, tinInfo, joint, spouseTinInfo }: GermanTaxResponse): SummarySection[] {
    const sections: SummarySection[] = [];
    if (fsaInfo || tinInfo) {
      sections.push(
        toFilledSection(null, [
          entry('AccountHolder', fsaInfo?.name),
          entry('BaseYear', fsaInfo?.baseYear?.toString()),
          entry('FSAType', this.typeText(fsaInfo?.requestedType)),
          entry('RequestedAmount', fsaInfo?.requestedAmount),
          entry('TINIdentification', tinInfo?.tin),
        ]),
      );
    }
    if (joint && spouseTinInfo) {
      sections.push(
        toFilledSection('germanTax.title.SpouseDetails', [
          entry('FSASpouseName', spouseTinInfo.name),
          entry('DateOfBirth', spouseTinInfo.dateOfBirth),
          entry('SpouseTin', spouseTinInfo.tin),
        ]),
      );
    }
    if (fsaInfo?.rollover) {
      sections.push(
        toFilledSection(null, [
          entry('FSARepeatAccount', this.typeText(fsaInfo.rolloverRequestedType)),
          entry('FSARepeatAmount', fsaInfo.rolloverAmount),
        ]),
      );
    }
    return sections;
  }

  private typeText(type: FsaRequestType | null | undefined): string {
    return this.translateService.instant(`germanTax.label.AccountType_${type ?? FsaRequestType.SINGLE}`) as string;
  }
}

const entry = (label: string, value: unknown): SummaryEntry => ({ label: `germanTax.label.${label}`, value });
