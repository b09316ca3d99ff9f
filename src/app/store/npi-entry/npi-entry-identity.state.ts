import { inject, Injectable } from '@angular/core';
import { ResetForm } from '@ngxs/form-plugin';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import type { NpiCitizenship, UserNpiDetails } from '../npi-details/npi-details';
import { toCitizenshipList, toConfirmedCitizenship, toIdentityEntries } from './identity-entries';
import { NPI_IDENTITY_FORM, type CitizenshipListItem, type IdentityEntry } from './npi-entry';
import { NpiEntryDiscrepanciesState } from './npi-entry-discrepancies.state';
import {
  NpiEntryAddIdentityEntry,
  NpiEntryDeleteIdentityEntry,
  NpiEntryLoadIdentity,
  NpiEntryRequestNpiDiscrepancies,
  NpiEntryResetIdentityForm,
} from './npi-entry.actions';

export interface NpiEntryIdentityStateModel {
  citizenshipList: CitizenshipListItem[] | null;
  /** The rows of the page. */
  identityEntries: IdentityEntry[];
  /** There once the page was shown. */
  form: { model?: { formEntries?: IdentityEntry[] | null } | null } | null;
}

type IdentityContext = StateContext<NpiEntryIdentityStateModel>;

const defaults: NpiEntryIdentityStateModel = { citizenshipList: null, identityEntries: [], form: null };

/** The citizenships of the participant, each with a document. */
@State<NpiEntryIdentityStateModel>({ name: 'npiEntryIdentity', defaults })
@Injectable()
export class NpiEntryIdentityState {
  private readonly store = inject(Store);

  @Selector()
  static getCitizenshipList({ citizenshipList }: NpiEntryIdentityStateModel): CitizenshipListItem[] {
    return citizenshipList ?? [];
  }

  @Selector()
  static getIdentityEntries({ identityEntries }: NpiEntryIdentityStateModel): IdentityEntry[] {
    return identityEntries;
  }

  /** Where the page was passed over, what is held is confirmed as it is. */
  @Selector([NpiEntryIdentityState, NpiEntryDiscrepanciesState.getUserDetails])
  static getConfirmedCitizenships(
    { form }: NpiEntryIdentityStateModel,
    userDetails: UserNpiDetails | null,
  ): (NpiCitizenship | null)[] {
    const citizenships = userDetails?.citizenships ?? [];
    return form
      ? (form.model?.formEntries ?? []).map((entry) => toConfirmedCitizenship(entry, citizenships))
      : citizenships.filter(({ selected }) => selected);
  }

  /** An earlier run of the wizard must not answer for this one. */
  @Action(NpiEntryRequestNpiDiscrepancies)
  forget(context: IdentityContext): void {
    context.setState(defaults);
  }

  @Action(NpiEntryLoadIdentity)
  loadIdentity(context: IdentityContext): void {
    const citizenships = this.citizenships();
    context.patchState({
      citizenshipList: toCitizenshipList(citizenships),
      identityEntries: toIdentityEntries(citizenships),
    });
  }

  @Action(NpiEntryResetIdentityForm)
  resetIdentityForm(context: IdentityContext): Observable<unknown> {
    const value = { formEntries: toIdentityEntries(this.citizenships()) };
    return context.dispatch(new ResetForm({ path: NPI_IDENTITY_FORM, value }));
  }

  @Action(NpiEntryAddIdentityEntry)
  addIdentityEntry(context: IdentityContext): void {
    const { identityEntries } = context.getState();
    const entry = { country: null, documentType: null, documentNumber: null };
    context.patchState({ identityEntries: [...identityEntries, entry] });
  }

  @Action(NpiEntryDeleteIdentityEntry)
  deleteIdentityEntry(context: IdentityContext, { index }: NpiEntryDeleteIdentityEntry): void {
    context.patchState({ identityEntries: context.getState().identityEntries.filter((_, place) => place !== index) });
  }

  private citizenships(): NpiCitizenship[] {
    return this.store.selectSnapshot(NpiEntryDiscrepanciesState.getUserDetails)?.citizenships ?? [];
  }
}
