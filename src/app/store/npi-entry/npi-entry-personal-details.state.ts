/*
 * Keeps the form with name and date of birth and decides what happens when its page loads. Where
 * there are discrepancies, the answers to them are submitted; otherwise the form is filled
 * straight from the user details. The date that results is read by the summary state when it
 * builds its request.
 */
import { inject, Injectable } from '@angular/core';
import { UpdateFormValue } from '@ngxs/form-plugin';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { getRawValue, toAnonymizable } from '@app/base/helpers';
import type { AnonymizableOfDate } from '@app/base/types';
import type { FormSlot } from '@app/interaction/form/form-slot';
import type { UserNpiDetails } from '../npi-details/npi-details';
import { NpiEntryDiscrepanciesState } from './npi-entry-discrepancies.state';
import {
  NpiEntryLoadPersonalDetails,
  NpiEntryResetPersonalDetailsForm,
  NpiEntrySubmitNpiDiscrepancies,
} from './npi-entry.actions';

/**
 * Must spell out the names of the parent state, of this state and of its form field, since the
 * form plugin writes to this path.
 */
export const NPI_PERSONAL_DETAILS_FORM = 'npiEntry.npiEntryPersonalDetails.form';

export interface NpiEntryPersonalDetailsStateModel {
  /**
   * Stays null as long as nothing was written to the form, for example when the page was skipped.
   */
  form: FormSlot<{ firstName: string | null; lastName: string | null; dateOfBirth: Date | null }> | null;
}

/** The participant's name, which can only be read, and date of birth. */
@State<NpiEntryPersonalDetailsStateModel>({ name: 'npiEntryPersonalDetails', defaults: { form: null } })
@Injectable()
export class NpiEntryPersonalDetailsState {
  private readonly store = inject(Store);

  @Selector([NpiEntryPersonalDetailsState, NpiEntryDiscrepanciesState.getUserDetails])
  static getConfirmedDateOfBirth(
    { form }: NpiEntryPersonalDetailsStateModel,
    userDetails: UserNpiDetails | null,
  ): AnonymizableOfDate {
    // With no form there is no entered date, and the held one goes out as it is, even if it is
    // masked.
    return toAnonymizable(form?.model?.dateOfBirth, userDetails?.dateOfBirth, 'AnonymizableOfDate');
  }

  @Action(NpiEntryLoadPersonalDetails)
  loadPersonalDetails(context: StateContext<NpiEntryPersonalDetailsStateModel>): Observable<unknown> {
    // Returned, so that the load action is complete only when the dispatched action is.
    return context.dispatch(
      this.store.selectSnapshot(NpiEntryDiscrepanciesState.hasDiscrepancies)
        ? new NpiEntrySubmitNpiDiscrepancies()
        : new NpiEntryResetPersonalDetailsForm(),
    );
  }

  @Action(NpiEntryResetPersonalDetailsForm)
  resetPersonalDetailsForm(context: StateContext<NpiEntryPersonalDetailsStateModel>): Observable<unknown> {
    const userDetails = this.store.selectSnapshot(NpiEntryDiscrepanciesState.getUserDetails);
    const value = {
      firstName: getRawValue(userDetails?.firstName),
      lastName: getRawValue(userDetails?.lastName),
      dateOfBirth: getRawValue(userDetails?.dateOfBirth),
    };
    return context.dispatch(new UpdateFormValue({ path: NPI_PERSONAL_DETAILS_FORM, value }));
  }
}
