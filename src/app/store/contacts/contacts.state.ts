import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { From } from '@app/base/sequences';
import { loadInto, type LoadableModel } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { ReloadableState } from '@app/interaction/loading/reloadable-state';

export interface CallCenterNumber {
  location: string;
  number: string;
}

export interface CompanyContact {
  region: string;
  name: string;
  phone?: string;
  email?: string;
}

export interface ContactGroup<T> {
  /** Translation key or text. */
  name: string;
  entries: T[];
}

export class ContactsCollectContacts {
  static readonly type = '[Contacts] Collect Contacts';
}

export interface ContactsStateModel extends LoadableModel {
  callCenterContacts: ContactGroup<CallCenterNumber>[];
  /** By region. */
  companyContacts: ContactGroup<CompanyContact>[];
}

interface ContactsAnswer {
  callCenterContacts?: ContactGroup<CallCenterNumber>[] | null;
  companyContacts?: CompanyContact[] | null;
}

type ContactsContext = StateContext<ContactsStateModel>;

/** Whom the participant can call or write to: the platform's call centres and people of the own company. */
@State<ContactsStateModel>({
  name: 'contacts',
  defaults: { callCenterContacts: [], companyContacts: [], isLoading: false, failed: false },
})
@Injectable()
export class ContactsState extends ReloadableState<ContactsStateModel> {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getState(state: ContactsStateModel): ContactsStateModel {
    return state;
  }

  @Selector()
  static getCallCenterContacts(state: ContactsStateModel): ContactsStateModel['callCenterContacts'] {
    return state.callCenterContacts;
  }

  @Selector()
  static getCompanyContacts(state: ContactsStateModel): ContactsStateModel['companyContacts'] {
    return state.companyContacts;
  }

  @Selector()
  static getIsLoading(state: ContactsStateModel): boolean {
    return state.isLoading;
  }

  @Selector()
  static getFailed(state: ContactsStateModel): boolean {
    return state.failed;
  }

  @Action(ContactsCollectContacts)
  collectContacts(context: ContactsContext): Observable<unknown> {
    return this.webApi.get<ContactsAnswer>('callCenter', 'get').pipe(
      loadInto(this, context, (answer) => ({
        callCenterContacts: answer.callCenterContacts ?? [],
        companyContacts: byRegion(answer.companyContacts ?? []),
      })),
    );
  }

  protected loadAgain(context: ContactsContext): Observable<unknown> {
    return context.dispatch(new ContactsCollectContacts());
  }
}

function byRegion(contacts: CompanyContact[]): ContactGroup<CompanyContact>[] {
  return [...From(contacts).GroupBy(({ region }) => region)].map(({ Key, Values }) => ({ name: Key, entries: Values }));
}
