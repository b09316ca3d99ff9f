import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { Equals } from '@app/base/types';
import type { FormSlot } from '@app/interaction/form/form-slot';
import type { NpiCitizenship, UserNpiDetails } from '../npi-details/npi-details';
import { toCitizenshipList, toConfirmedCitizenship, toIdentityEntries } from './identity-entries';
import type { CitizenshipListItem, IdentityEntry } from './npi-entry';
import { NpiEntryDiscrepanciesState } from './npi-entry-discrepancies.state';
import { NpiEntryLoadIdentity, NpiEntryRequestNpiDiscrepancies } from './npi-entry.actions';

export const NPI_IDENTITY_FORM = 'npiEntry.npiEntryIdentity.form';

export interface NpiEntryIdentityStateModel {
  /** What the platform holds, which the rows of the page began with. */
  citizenships: NpiCitizenship[];
  /** There once the page was shown. */
  form: FormSlot<{ formEntries: IdentityEntry[] | null }> | null;
}

type IdentityContext = StateContext<NpiEntryIdentityStateModel>;

const defaults: NpiEntryIdentityStateModel = { citizenships: [], form: null };

/** The citizenships of the participant, each with a document. */
@State<NpiEntryIdentityStateModel>({ name: 'npiEntryIdentity', defaults })
@Injectable()
export class NpiEntryIdentityState {
  private readonly store = inject(Store);

  @Selector()
  static getCitizenshipList({ citizenships }: NpiEntryIdentityStateModel): CitizenshipListItem[] {
    return toCitizenshipList(citizenships);
  }

  /** The rows as they were left, or as they are held. */
  @Selector()
  static getIdentityEntries({ form, citizenships }: NpiEntryIdentityStateModel): readonly IdentityEntry[] {
    return form?.model?.formEntries ?? toIdentityEntries(citizenships);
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

  /** An answer to a discrepancy may change the citizenships, and then the rows begin anew. */
  @Action(NpiEntryLoadIdentity)
  loadIdentity(context: IdentityContext): void {
    const citizenships = this.store.selectSnapshot(NpiEntryDiscrepanciesState.getUserDetails)?.citizenships ?? [];
    if (!Equals(citizenships, context.getState().citizenships)) {
      context.setState({ citizenships, form: null });
    }
  }
}
