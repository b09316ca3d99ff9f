import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { catchError, EMPTY, pipe, tap, throwError, type Observable } from 'rxjs';
import { ProcessingStatus } from '@app/base/enums';
import { AlertQueue, type AlertConfig } from '@app/server/actions/alert.actions';
import { expectData } from '@app/server/errors/expect-data';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { LastingChanges } from '@app/interaction/lasting-changes/lasting-changes';
import { AgreementAction, type AgreementEntry } from './agreement';
import { agreementRefusalAlert } from './agreement-refusal';
import {
  OnboardingAgreementsFetchAvailableAgreementsAtLogin,
  OnboardingAgreementsFindOutcome,
  OnboardingAgreementsUpdateAgreementStatus,
  OnboardingAgreementsUpdateCurrentIndex,
} from './onboarding-agreements.actions';

/** No agreement waits for an answer any more. */
export const NO_AGREEMENT = 'NONE';

/** Begins the action of the alert that leads to an agreement; the agreement's position follows. */
export const PRE_AGREEMENT_ACTION = 'action-pre-agreement-index-';

export interface OnboardingAgreementsStateModel {
  /** The position of the agreement to show; null until they are loaded. */
  currentAgreementIndex: number | typeof NO_AGREEMENT | null;
  agreements: readonly AgreementEntry[];
}

type AgreementsContext = StateContext<OnboardingAgreementsStateModel>;

/** The agreements that the platform wants an answer to before it opens. */
@State<OnboardingAgreementsStateModel>({
  name: 'onboardingAgreements',
  defaults: { currentAgreementIndex: null, agreements: [] },
})
@Injectable()
export class OnboardingAgreementsState {
  private readonly webApi = inject(WebApiService);
  private readonly lastingChanges = inject(LastingChanges);
  private readonly lostAnswers = new Map<AgreementEntry['id'], Set<AgreementAction>>();

  @Selector()
  static getState(state: OnboardingAgreementsStateModel): OnboardingAgreementsStateModel {
    return state;
  }

  @Selector()
  static getAgreements(state: OnboardingAgreementsStateModel): readonly AgreementEntry[] {
    return state.agreements;
  }

  @Selector()
  static getCurrentAgreementIndex(
    state: OnboardingAgreementsStateModel,
  ): OnboardingAgreementsStateModel['currentAgreementIndex'] {
    return state.currentAgreementIndex;
  }

  /** Answers given in this login stay. */
  @Action(OnboardingAgreementsFetchAvailableAgreementsAtLogin)
  fetchAgreements(context: AgreementsContext): Observable<unknown> | void {
    if (context.getState().agreements.length) {
      return;
    }
    return this.getWaitingAgreements().pipe(
      handleRequestErrors(context),
      tap(({ entries }) => {
        const agreements = (entries ?? []).map((entry) => ({ ...entry, action: null }));
        context.patchState({ agreements, currentAgreementIndex: agreements.length ? 0 : NO_AGREEMENT });
      }),
    );
  }

  /** Declining what is mandatory is shown but never sent: it still waits for an answer. */
  @Action(OnboardingAgreementsUpdateAgreementStatus)
  updateAgreementStatus(
    context: AgreementsContext,
    { payload: { id, status } }: OnboardingAgreementsUpdateAgreementStatus,
  ): Observable<unknown> | void {
    const { agreements } = context.getState();
    const former = agreements.find((agreement) => agreement.id === id);
    if (!former) {
      return;
    }
    if (status === AgreementAction.REJECTED && former.acceptanceRequired) {
      changeAgreement(context, id, { action: status, isLoading: false });
      // Whoever has just accepted it thinks better of it: the visit must not go on as if nothing had been said.
      context.patchState({ currentAgreementIndex: agreements.indexOf(former) });
      return;
    }
    return this.lastingChanges.make(this, `answer ${id}`, {
      send: () => {
        changeAgreement(context, id, { action: status, isLoading: true });
        return this.webApi.post('agreements', 'submit', { id, action: status });
      },
      receive: pipe(
        catchError((error) => {
          changeAgreement(context, id, { action: former.action, isLoading: false });
          const alert = agreementRefusalAlert('onboarding-error-handling', error);
          if (!alert) {
            return throwError(() => error);
          }
          context.dispatch(new AlertQueue(leadToPrerequisite(alert, former, context.getState().agreements)));
          return EMPTY;
        }),
        handleRequestErrors(context),
        tap(() => completeAgreement(context, id, status)),
      ),
      fetchAnew: () => context.dispatch(new OnboardingAgreementsFindOutcome({ id, status })),
      isSettledByRefusal: true,
      leadsOnByItself: true,
    });
  }

  /** A swipe that ends behind the last answer must not keep the participant here. */
  @Action(OnboardingAgreementsUpdateCurrentIndex)
  updateCurrentIndex(context: AgreementsContext, { payload: { index } }: OnboardingAgreementsUpdateCurrentIndex): void {
    const { currentAgreementIndex } = context.getState();
    if (currentAgreementIndex !== index && currentAgreementIndex !== NO_AGREEMENT) {
      context.patchState({ currentAgreementIndex: index });
    }
  }

  /** The server lists what still waits, and so tells of a first answer that it has arrived, but not of several which one. */
  @Action(OnboardingAgreementsFindOutcome)
  findOutcome(
    context: AgreementsContext,
    { payload: { id, status } }: OnboardingAgreementsFindOutcome,
  ): Observable<unknown> {
    const lost = (this.lostAnswers.get(id) ?? new Set<AgreementAction>()).add(status);
    this.lostAnswers.set(id, lost);
    const waits = (agreement: AgreementEntry) =>
      agreement.id === id && agreement.status === ProcessingStatus.PENDING && !agreement.isLoading;
    return this.getWaitingAgreements().pipe(
      tap(({ entries }) => {
        const hasArrived = entries?.every((entry) => entry.id !== id);
        if (hasArrived && lost.size === 1 && context.getState().agreements.some(waits)) {
          completeAgreement(context, id, status);
        }
      }),
    );
  }

  private getWaitingAgreements(): Observable<{ entries?: AgreementEntry[] | null }> {
    return this.webApi.get<{ entries?: AgreementEntry[] | null }>('agreements', 'loginAgreements').pipe(expectData());
  }
}

function completeAgreement(context: AgreementsContext, id: AgreementEntry['id'], action: AgreementAction): void {
  changeAgreement(context, id, { action, status: ProcessingStatus.COMPLETED, isLoading: false });
  const next = context.getState().agreements.findIndex(isPending);
  context.patchState({ currentAgreementIndex: next < 0 ? NO_AGREEMENT : next });
}

function changeAgreement(context: AgreementsContext, id: AgreementEntry['id'], changes: Partial<AgreementEntry>): void {
  const { agreements } = context.getState();
  context.patchState({ agreements: agreements.map((entry) => (entry.id === id ? { ...entry, ...changes } : entry)) });
}

function isPending({ action, acceptanceRequired, canDeffer, status }: AgreementEntry): boolean {
  const isPutOff = !!canDeffer && action === AgreementAction.DEFERRED;
  return (
    (action !== AgreementAction.ACCEPTED && !!acceptanceRequired && !isPutOff) || status === ProcessingStatus.PENDING
  );
}

/** The alert's button shows the agreement that has to be accepted first, where that is still open. */
function leadToPrerequisite(
  alert: AlertConfig,
  { preAcceptedAgreementId }: AgreementEntry,
  agreements: readonly AgreementEntry[],
): AlertConfig {
  const position = agreements.findIndex(
    ({ agreementId, status }) =>
      preAcceptedAgreementId != null && agreementId === preAcceptedAgreementId && status === ProcessingStatus.PENDING,
  );
  const action = position < 0 ? 'dismiss' : `${PRE_AGREEMENT_ACTION}${position}`;
  return { ...alert, actions: [{ textKey: 'global.button.Ok', action }] };
}
