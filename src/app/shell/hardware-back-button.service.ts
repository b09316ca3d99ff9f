import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { AlertController } from '@ionic/angular/alert-controller';
import { Store } from '@ngxs/store';
import { blurActiveElement } from '@app/base/helpers';
import { ApplicationReloadApp } from '@app/server/session/application.actions';
import { NativeAppService } from '@app/device/native-app/native-app.service';
import { FlowExit, FlowExitWithConfirmation } from '@app/interaction/flow/flow.actions';
import { getCurrentFlow, getCurrentFlowName } from '@app/interaction/flow/flow.selectors';
import { ChangesUnderWay } from '@app/interaction/lasting-changes/changes-under-way';
import { LoadingState } from '@app/interaction/loading/loading.state';
import { ModalService } from '@app/interaction/modal/modal.service';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { authFlowName, AuthStep } from '@app/store/auth/flow/auth-step';
import { LogoutService } from '@app/store/auth/logout.service';
import { mainTabUrls } from '../routes/root.routes';

/** Time in which a further press counts as the same one. */
const quietTime = 500;

/** Answers the phone's back button: closes what lies on top, steps back in a wizard, or leaves the page. */
@Injectable({ providedIn: 'root' })
export class HardwareBackButtonService {
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly alertController = inject(AlertController);
  private readonly modalService = inject(ModalService);
  private readonly navigationService = inject(NavigationService);
  private readonly logoutService = inject(LogoutService);
  private readonly nativeAppService = inject(NativeAppService);
  private readonly changesUnderWay = inject(ChangesUnderWay);
  private throttle = false;

  /** Each layer tells whether the press was meant for it; the first that does ends the search. */
  async handleHardwareBackButton(): Promise<void> {
    if (this.throttle) {
      return;
    }
    this.throttle = true;
    setTimeout(() => (this.throttle = false), quietTime);
    const isHandled =
      this.stopLoading() ||
      (await this.closeAlert()) ||
      (await this.closeModal()) ||
      this.stepBackInWizard() ||
      this.isGreeting() ||
      this.askToLogOut() ||
      this.restartAfterDowntime();
    if (!isHandled) {
      await this.navigationService.leavePage();
    }
  }

  /** Only a login that hangs can be left, and not while it sends a change whose outcome nobody would learn. */
  private stopLoading(): boolean {
    const isLoading = this.store.selectSnapshot(LoadingState.getLoading);
    const isLogin = this.store.selectSnapshot(getCurrentFlowName) === authFlowName;
    if (isLoading && isLogin && !this.changesUnderWay.isWizardSending) {
      this.logoutService.logoutWithOutConfirmation();
    }
    return isLoading;
  }

  /** An alert without a button is not to be closed by the participant. */
  private async closeAlert(): Promise<boolean> {
    const alert = await this.alertController.getTop();
    if (alert?.buttons.length) {
      await alert.dismiss();
    }
    return !!alert;
  }

  /** Pickers of dates and of list entries are modal pages too. */
  private async closeModal(): Promise<boolean> {
    if (!(await this.modalService.getTopOverlay())) {
      return false;
    }
    await this.modalService.dismiss();
    return true;
  }

  private stepBackInWizard(): boolean {
    const wizard = this.store.selectSnapshot(getCurrentFlow);
    if (!wizard) {
      return false;
    }
    if (this.navigationService.isMoving || this.changesUnderWay.isWizardSending) {
      return true;
    }
    const { backAction, flowSteps, currentStepIndex } = wizard;
    const step = flowSteps[currentStepIndex];
    if (backAction && step?.canGoBack) {
      // Leaving a field may start a loading, whose answer is meant for this page.
      blurActiveElement();
      if (!this.store.selectSnapshot(LoadingState.getLoading)) {
        this.store.dispatch(new backAction());
      }
    } else if (backAction && step?.canQuit) {
      this.store.dispatch(step.ignoreQuitAlert ? new FlowExit() : new FlowExitWithConfirmation());
    } else if (
      this.store.selectSnapshot(getCurrentFlowName) === authFlowName &&
      (step?.name === AuthStep.USER_ID || step?.name === AuthStep.PASSWORD)
    ) {
      void this.nativeAppService.exitApp();
    }
    return true;
  }

  /** The greeting leaves by itself, and not into the app of whoever has something pending. */
  private isGreeting(): boolean {
    return this.router.url === '/branding';
  }

  private askToLogOut(): boolean {
    if (!mainTabUrls.includes(this.router.url)) {
      return false;
    }
    this.logoutService.logoutWithConfirmation();
    return true;
  }

  private restartAfterDowntime(): boolean {
    if (!this.router.url.includes('/technical-downtime')) {
      return false;
    }
    this.store.dispatch(new ApplicationReloadApp(null, true));
    return true;
  }
}
