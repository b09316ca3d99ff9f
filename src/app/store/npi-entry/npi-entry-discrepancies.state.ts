/*
 * Settles where participant and company disagree before identifiers are entered. The request
 * stores the discrepancies and the current details. The two select actions then write the answers
 * into the discrepancies, from which the selectors derive what is still to confirm. The submission
 * merges answers and details into one request, stores the details that come back and resets the
 * personal details form.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { switchMap, type Observable } from 'rxjs';
import type { AnonymizableOfDate } from '@app/base/types';
import { loadInto } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { toUserNpiDetails, type UserNpiDetails } from '../npi-details/npi-details';
import {
  chosenDiscrepancyValue,
  DiscrepancyOptionType,
  toDiscrepancyOptions,
  toNpiRequest,
  type DiscrepancyOption,
  type NpiDiscrepancies,
  type NpiDiscrepancy,
} from './npi-entry';
import { NPI_CONTROLLER, NpiEntryEndpoint } from './npi-entry-wizard';
import {
  NpiEntryRequestNpiDiscrepancies,
  NpiEntryResetPersonalDetailsForm,
  NpiEntrySelectCitizenshipDiscrepancyOption,
  NpiEntrySelectDobDiscrepancyOption,
  NpiEntrySubmitNpiDiscrepancies,
} from './npi-entry.actions';

/**
 * Null discrepancies mean both that nothing was fetched yet and that the server reported none.
 */
export interface NpiEntryDiscrepanciesStateModel {
  discrepancies: NpiDiscrepancies | null;
  /** What the wizard works with, once the discrepancies are settled. */
  userDetails: UserNpiDetails | null;
}

type DiscrepanciesContext = StateContext<NpiEntryDiscrepanciesStateModel>;

/**
 * The server may leave out either part, so both are brought to null before they are stored.
 */
interface DetailsAnswer {
  discrepancies?: NpiDiscrepancies | null;
  userNpiDetails?: UserNpiDetails | null;
}

/** Without them the wizard would submit none in place of those that the participant holds. */
const citizenshipsOf = ({ userNpiDetails }: DetailsAnswer) => userNpiDetails?.citizenships;

/** By these ids the server knows whose date of birth was chosen. */
const dobDiscrepancyIds: Partial<Record<DiscrepancyOptionType, string>> = {
  [DiscrepancyOptionType.PARTICIPANT]: 'DISCREPANCY_DOB_PARTICIPANT',
  [DiscrepancyOptionType.COMPANY]: 'DISCREPANCY_DOB_COMPANY',
};

/** What participant and company say differently, and what the participant answers. */
@State<NpiEntryDiscrepanciesStateModel>({
  name: 'npiEntryDiscrepancies',
  defaults: { discrepancies: null, userDetails: null },
})
@Injectable()
export class NpiEntryDiscrepanciesState {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static hasDiscrepancies({ discrepancies }: NpiEntryDiscrepanciesStateModel): boolean {
    // Compares with null alone, so undefined must never get into the state; the request turns a
    // missing value into null for that reason.
    return discrepancies !== null;
  }

  @Selector()
  static hasDobDiscrepancy({ discrepancies }: NpiEntryDiscrepanciesStateModel): boolean {
    return !!discrepancies?.dateOfBirth;
  }

  @Selector()
  static hasCitizenshipDiscrepancy({ discrepancies }: NpiEntryDiscrepanciesStateModel): boolean {
    // The list can have gaps where the two sides agree, so its length says nothing: [null, null]
    // is no discrepancy.
    return !!discrepancies?.citizenships?.some((citizenship) => citizenship);
  }

  @Selector()
  static hasOnlyPrimaryCitizenship({ discrepancies }: NpiEntryDiscrepanciesStateModel): boolean {
    // Counts positions and not discrepancies, so a single null entry gives true as well.
    return discrepancies?.citizenships?.length === 1;
  }

  @Selector()
  static getUserDetails({ userDetails }: NpiEntryDiscrepanciesStateModel): UserNpiDetails | null {
    return userDetails;
  }

  @Selector()
  static getDobDiscrepancyOptions({ discrepancies }: NpiEntryDiscrepanciesStateModel): DiscrepancyOption[] {
    return toDiscrepancyOptions(discrepancies?.dateOfBirth);
  }

  @Selector()
  static getCitizenshipDiscrepancyOptions({
    discrepancies,
  }: NpiEntryDiscrepanciesStateModel): (index: number) => DiscrepancyOption[] {
    // Returns a function because a selector takes no argument of the caller. The index is the
    // position in the list, gaps included, and the same one that the select action carries.
    return (index) => toDiscrepancyOptions(discrepancies?.citizenships?.[index]);
  }

  /** Without an answer about the date of birth nobody has given one yet. */
  @Selector()
  static shouldConfirmPersonalDetails({ discrepancies }: NpiEntryDiscrepanciesStateModel): boolean {
    const dateOfBirth = discrepancies?.dateOfBirth;
    // True without any discrepancies, or while the one about the date of birth has no chosen
    // value. If only citizenships differ, the result is false.
    return !discrepancies || (!!dateOfBirth && !chosenDiscrepancyValue(dateOfBirth));
  }

  @Selector([NpiEntryDiscrepanciesState.hasDobDiscrepancy, NpiEntryDiscrepanciesState.hasCitizenshipDiscrepancy])
  static shouldConfirmIdentity(hasDobDiscrepancy: boolean, hasCitizenshipDiscrepancy: boolean): boolean {
    // False in one case only: the date of birth differs and no citizenship does. Without any
    // discrepancy, and with both kinds, it is true.
    return !hasDobDiscrepancy || hasCitizenshipDiscrepancy;
  }

  @Action(NpiEntryRequestNpiDiscrepancies)
  requestNpiDiscrepancies(context: DiscrepanciesContext): Observable<unknown> {
    // The answer fills both fields at once, so discrepancies and details always stem from the same
    // request, and earlier selections are replaced.
    return this.webApi.post<DetailsAnswer>(NPI_CONTROLLER, NpiEntryEndpoint.DISCREPANCIES, {}).pipe(
      loadInto(
        this,
        context,
        ({ discrepancies, userNpiDetails }) => ({
          discrepancies: discrepancies ?? null,
          userDetails: toUserNpiDetails(userNpiDetails),
        }),
        { expects: citizenshipsOf },
      ),
    );
  }

  @Action(NpiEntrySelectDobDiscrepancyOption)
  selectDobDiscrepancyOption(context: DiscrepanciesContext, { option }: NpiEntrySelectDobDiscrepancyOption): void {
    const { discrepancies } = context.getState();
    // Only the selection changes; the values of both sides stay, so the participant can choose
    // again. Without discrepancies the state remains null.
    context.patchState({
      discrepancies: discrepancies && { ...discrepancies, dateOfBirth: answered(discrepancies.dateOfBirth, option) },
    });
  }

  @Action(NpiEntrySelectCitizenshipDiscrepancyOption)
  selectCitizenshipDiscrepancyOption(
    context: DiscrepanciesContext,
    { option, index }: NpiEntrySelectCitizenshipDiscrepancyOption,
  ): void {
    const { discrepancies } = context.getState();
    // Replaces the entry at the index and keeps all others in place, since later lookups go by
    // position. A gap at that index stays null, and a missing list stays undefined.
    context.patchState({
      discrepancies: discrepancies && {
        ...discrepancies,
        citizenships: discrepancies.citizenships?.map((citizenship, position) =>
          position === index ? answered(citizenship, option) : citizenship,
        ),
      },
    });
  }

  @Action(NpiEntrySubmitNpiDiscrepancies)
  submitNpiDiscrepancies(context: DiscrepanciesContext): Observable<unknown> {
    const { discrepancies, userDetails } = context.getState();
    const dateOfBirth = discrepancies?.dateOfBirth;
    // Each field takes the answer where there was a discrepancy and the stored details elsewhere.
    // For the id, choosing the participant's date gives 'DISCREPANCY_DOB_PARTICIPANT'. OTHER has
    // no entry in the table, and a missing selection counts as OTHER, so both fall back to the id
    // of the details.
    const request = toNpiRequest({
      id: dobDiscrepancyIds[dateOfBirth?.selection ?? DiscrepancyOptionType.OTHER] ?? userDetails?.id ?? '',
      dateOfBirth: dateOfBirth ? chosenDiscrepancyValue<AnonymizableOfDate>(dateOfBirth) : userDetails?.dateOfBirth,
      citizenships: discrepancies?.citizenships?.map(chosenDiscrepancyValue) ?? userDetails?.citizenships ?? [],
    });
    // The answer replaces only userDetails; the discrepancies keep their selections, so the
    // selectors still know what was answered. The form is reset in switchMap, and so only once an
    // answer has come through loadInto.
    return this.webApi.post<DetailsAnswer>(NPI_CONTROLLER, NpiEntryEndpoint.DETAILS, request).pipe(
      loadInto(this, context, ({ userNpiDetails }) => ({ userDetails: toUserNpiDetails(userNpiDetails) }), {
        request: 'details',
        expects: citizenshipsOf,
      }),
      switchMap(() => context.dispatch(new NpiEntryResetPersonalDetailsForm())),
    );
  }
}

/**
 * Records the type of the option as the selection, in a copy, because NGXS state must not be
 * changed in place. Where there is no discrepancy there is nothing to answer, and undefined
 * becomes null.
 */
function answered<D extends NpiDiscrepancy>(discrepancy: D | null | undefined, { type }: DiscrepancyOption): D | null {
  return discrepancy ? { ...discrepancy, selection: type } : null;
}
