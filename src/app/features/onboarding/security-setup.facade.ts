import { inject, Injectable } from '@angular/core';
import { Actions, ofActionErrored, ofActionSuccessful, Store } from '@ngxs/store';
import { TwoFaSource, type TwoFaChannel } from '@app/server/actions/two-fa.actions';
import type { AuthAppStatus } from '@app/server/auth-app/auth-app-status';
import { FLOW_MAIN_TARGET } from '@app/interaction/flow/flow.facade';
import { LoadingService } from '@app/interaction/loading/loading.service';
import {
  TwoFaBeginOnboardingTwoFaEdit,
  TwoFaProcessTalvorAccessRegistration,
  TwoFaRequestCode,
  TwoFaResetAndInitiatePollingForStatus,
  TwoFaSaveSettings,
  TwoFaSkipSecurityPhoneActivation,
  TwoFaSkipTalvorAccessActivation,
  TwoFaTalvorAccessRegistrationCompleted,
} from '@app/store/two-fa/two-fa.actions';
import { OnboardingFlowSetSkip2faStatus, type Skip2faStatus } from '@app/store/onboarding/onboarding-flow.state';
import { TwoFaSelectors } from '@app/store/two-fa/two-fa.selectors';

const source = TwoFaSource.ONBOARDING;

/** How the onboarding has the second factor set up or done without. */
@Injectable({ providedIn: 'root' })
export class SecuritySetupFacade {
  private readonly store = inject(Store);
  private readonly actions = inject(Actions);
  private readonly loadingService = inject(LoadingService);

  /** A participant who has a second factor already confirms the next one by it. */
  readonly isTwoFaRequired$ = this.store.select(TwoFaSelectors.isTwoFaChallengeRequiredForActivation);
  readonly successOfBeginOnboardingTwoFaEdit$ = this.actions.pipe(ofActionSuccessful(TwoFaBeginOnboardingTwoFaEdit));
  readonly successOfRequestTwoFaCode$ = this.actions.pipe(ofActionSuccessful(TwoFaRequestCode));
  readonly successOfTalvorAccessRegistration$ = this.actions.pipe(ofActionSuccessful(TwoFaSaveSettings));
  readonly failureOfSaveSettings$ = this.actions.pipe(ofActionErrored(TwoFaSaveSettings));

  beginEditingTwoFa(): void {
    this.loadingService.dispatch(new TwoFaBeginOnboardingTwoFaEdit(), { target: 'continue' });
  }

  set2FaSkipStatus(status: Skip2faStatus, moveAhead = true): void {
    this.store.dispatch(new OnboardingFlowSetSkip2faStatus(status, moveAhead));
  }

  requestTwoFaCode(channel: TwoFaChannel): void {
    this.loadingService.dispatch(new TwoFaRequestCode({ channel, isFromSecurityCode: false, source }), {
      target: FLOW_MAIN_TARGET,
    });
  }

  skipSecurityActivation(): void {
    this.loadingService.dispatch(new TwoFaSkipSecurityPhoneActivation(source));
  }

  skipTalvorAccessActivation(): void {
    this.loadingService.dispatch(new TwoFaSkipTalvorAccessActivation(source));
  }

  processActivation(): void {
    this.loadingService.dispatch(new TwoFaProcessTalvorAccessRegistration(source), { target: 'activate' });
  }

  talvorAccessRegistrationCompleted(): void {
    this.store.dispatch(new TwoFaTalvorAccessRegistrationCompleted(source));
  }

  pollTwoFaStatus(): void {
    this.store.dispatch(new TwoFaResetAndInitiatePollingForStatus(source));
  }

  getAuthStatus(): AuthAppStatus | null {
    return this.store.selectSnapshot(TwoFaSelectors.getAuthenticationStatus);
  }
}
