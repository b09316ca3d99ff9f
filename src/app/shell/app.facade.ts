import { inject, Injectable } from '@angular/core';
import {
  Actions,
  createModelSelector,
  ofActionCompleted,
  ofActionDispatched,
  ofActionSuccessful,
  Store,
} from '@ngxs/store';
import { map } from 'rxjs';
import { BuildConfig } from '@app/base/settings/build-config';
import { ApplicationReloadApp, ApplicationSetAppActiveState } from '@app/server/session/application.actions';
import { GlobalizationSetInitialGlobalizationInfo } from '@app/server/language/globalization.actions';
import { ReportPrepareDeviceEntry, ReportStartReportCycle } from '@app/server/report/report.actions';
import { TwoFaProcessTwoFaChallenge, TwoFaProcessTwoFaChallengeCompleted } from '@app/server/actions/two-fa.actions';
import { TranslateState } from '@app/server/language/translate.state';
import { getLastActionedAlert } from '@app/interaction/alert/alert.actions';
import { SymbolicLinksHandleTriggerLinkRequest } from '@app/interaction/symbolic-links/symbolic-links.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { LoadingState } from '@app/interaction/loading/loading.state';
import { ModalState } from '@app/interaction/modal/modal.state';
import { AuthDoNevisLogout } from '@app/store/auth/auth.actions';
import { PushNotificationsRequestPermissions } from '@app/store/push-notifications/push-notifications.actions';
import { TwoFaStopPollingForStatus } from '@app/store/two-fa/two-fa.actions';
import { OrderEntryRequestPreTradeApproval } from '@app/store/order-entry/pre-trade-approval.actions';

const getViewState = createModelSelector({
  isConsoleButtonVisible: ModalState.getConsoleButtonVisibility,
  isLoading: LoadingState.getLoading,
});

/** What the root page reads of the store and asks of it. */
@Injectable({ providedIn: 'root' })
export class AppFacade {
  private readonly store = inject(Store);
  private readonly actions = inject(Actions);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getViewState);
  readonly lastAlert$ = this.store.select(getLastActionedAlert);
  readonly onSuccessProcessTwoFAChallenge$ = this.actions.pipe(ofActionSuccessful(TwoFaProcessTwoFaChallenge));
  readonly onSuccessProcessTwoFAChallengeCompleted$ = this.actions.pipe(
    ofActionCompleted(TwoFaProcessTwoFaChallengeCompleted),
  );
  readonly onSuccessSetAppActiveState$ = this.actions.pipe(
    ofActionSuccessful(ApplicationSetAppActiveState),
    map(({ payload }) => payload),
  );

  constructor() {
    // Every logout ends with a new start of the app.
    this.actions
      .pipe(ofActionDispatched(AuthDoNevisLogout))
      .subscribe(() => this.store.dispatch(new ApplicationReloadApp()));
  }

  pushNotificationRegistration(): void {
    this.store.dispatch(new PushNotificationsRequestPermissions());
  }

  getDefaultCultureCode(): string | undefined {
    return this.store.selectSnapshot(TranslateState.getDefaultCultureCode);
  }

  setDefaultGlobalizationInfo(): void {
    this.store.dispatch(new GlobalizationSetInitialGlobalizationInfo());
  }

  startReportLogging(): void {
    const { reportTimer } = BuildConfig;
    this.store.dispatch([
      new ReportStartReportCycle({ period: reportTimer, scheduler: reportTimer }),
      new ReportPrepareDeviceEntry(),
    ]);
  }

  stopPolling(): void {
    this.store.dispatch(new TwoFaStopPollingForStatus());
  }

  handleNpiAlertTrigger(): void {
    this.store.dispatch(
      new SymbolicLinksHandleTriggerLinkRequest({
        type: 'naturalPersonIdentifier',
        id: null,
        source: null,
        exitTo: null,
        args: null,
      }),
    );
  }

  dispatchPreTradeApprovalAction(): void {
    this.loadingService.dispatch(new OrderEntryRequestPreTradeApproval());
  }
}
