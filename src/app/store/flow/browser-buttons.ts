import { inject, Injectable } from '@angular/core';
import { NavigationEnd, NavigationSkipped, ResolveEnd, Router } from '@angular/router';
import { Store } from '@ngxs/store';
import { ButtonState } from '@app/base/enums/button';
import { blurActiveElement } from '@app/base/helpers';
import { LoadingState } from '../loading/loading.state';
import { findShownStep, isAddressOf } from './base-flow.state';
import { FlowExit, FlowRequestCancellation } from './flow.actions';
import { FlowFacade } from './flow.facade';
import { getCurrentFlow } from './flow.selectors';
import { FlowAction, type FlowStateModel } from './flow.types';

/**
 * Has the browser's own buttons do what the wizard's do: back leads to an earlier step where there is a way back, forward
 * presses the main button, and whoever leaves the wizard's pages has quit it. A wizard without an action that enters a
 * step, like the login, looks after itself.
 */
@Injectable({ providedIn: 'root' })
export class BrowserButtons {
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly flowFacade = inject(FlowFacade);
  private isForwardPressed = false;

  constructor() {
    this.router.events.subscribe((event) => {
      const wizard = this.store.selectSnapshot(getCurrentFlow);
      if (!wizard?.setCurrentStepAction || this.router.currentNavigation()?.trigger !== 'popstate') {
        return;
      }
      if (event instanceof ResolveEnd) {
        this.follow(wizard, event.urlAfterRedirects);
      } else if (event instanceof NavigationSkipped && this.isForwardPressed) {
        this.isForwardPressed = false;
        this.pressMainButton();
      } else if (event instanceof NavigationEnd && !isAddressOf(wizard, event.urlAfterRedirects)) {
        this.store.dispatch([new FlowRequestCancellation(), new FlowExit({ exitPath: [event.urlAfterRedirects] })]);
      }
    });
  }

  /** Before the page is made, as it changes the buttons of its step at once. */
  private follow(wizard: FlowStateModel, address: string): void {
    const { flowSteps, currentStepIndex, setCurrentStepAction } = wizard;
    const step = findShownStep(wizard, address);
    const distance = step ? flowSteps.indexOf(step) - currentStepIndex : 0;
    if (!step || !setCurrentStepAction || distance === 0) {
      return;
    }
    const { name: path, pathParam, canGoBack } = step;
    if (distance < 0 && flowSteps[currentStepIndex].canGoBack) {
      this.store.dispatch(new setCurrentStepAction({ path, pathParam, state: { canGoBack } }));
    } else {
      // The router returns to the address it came from, and only there can the main button be pressed.
      this.isForwardPressed = distance > 0 && canGoBack;
      this.router.currentNavigation()?.abort();
    }
  }

  private pressMainButton(): void {
    blurActiveElement();
    const wizard = this.store.selectSnapshot(getCurrentFlow);
    const step = wizard?.flowSteps[wizard.currentStepIndex];
    const isBusy = this.store.selectSnapshot(LoadingState.getLoading);
    if (step && !isBusy && step.actions?.main?.state !== ButtonState.DISABLED) {
      this.flowFacade.runAction(step, FlowAction.MAIN);
    }
  }
}
