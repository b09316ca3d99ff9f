import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { NavigationEnd, NavigationSkipped, NavigationStart, ResolveEnd, Router } from '@angular/router';
import { Store } from '@ngxs/store';
import { ButtonState } from '@app/base/enums/button';
import { blurActiveElement } from '@app/base/helpers';
import { LoadingState } from '../loading/loading.state';
import { findShownStep, isAddressOf } from './base-flow.state';
import { FlowExit, FlowRequestCancellation } from './flow.actions';
import { FlowFacade } from './flow.facade';
import { getCurrentFlow, getState } from './flow.selectors';
import { FlowAction, type FlowStateModel } from './flow.types';

/**
 * Has the browser's own buttons do what the wizard's do: back leads to an earlier step where there is a way back, forward
 * presses the main button, and whoever leaves the wizard's pages has quit it. A wizard without an action that enters a
 * step, like the login, looks after itself. The pages of a wizard that is over are passed over on the way back: one of them
 * would start it again.
 */
@Injectable({ providedIn: 'root' })
export class BrowserButtons {
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly flowFacade = inject(FlowFacade);
  private readonly location = inject(Location);
  private isForwardPressed = false;
  /** Of the page on screen, among those that the browser remembers. */
  private position = 0;
  /** How many pages the way back goes once the router has returned to the page it came from. */
  private stepsBack = 0;

  constructor() {
    this.router.events.subscribe((event) => {
      const wizard = this.store.selectSnapshot(getCurrentFlow);
      if (event instanceof NavigationStart && event.navigationTrigger === 'popstate' && !wizard) {
        this.passOver(event.url);
      } else if (event instanceof NavigationSkipped && this.stepsBack > 0) {
        this.location.historyGo(-this.stepsBack);
        this.stepsBack = 0;
      } else if (event instanceof NavigationEnd) {
        this.position = this.positionInHistory();
      }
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

  private passOver(address: string): void {
    const distance = this.position - this.positionInHistory();
    const wizards = Object.values(this.store.selectSnapshot(getState) ?? {}) as (FlowStateModel | null)[];
    if (distance > 0 && wizards.some((wizard) => wizard?.setCurrentStepAction && isAddressOf(wizard, address))) {
      this.stepsBack = distance + 1;
      this.router.currentNavigation()?.abort();
    }
  }

  /** The router counts the pages to be able to return to one. */
  private positionInHistory(): number {
    return (this.location.getState() as { ɵrouterPageId?: number } | null)?.ɵrouterPageId ?? this.position;
  }

  /**
   * Before the page is made, as it changes the buttons of its step at once. While the wizard loads, none of its own buttons
   * can be pressed either: what follows the answer is meant for the page that asked.
   */
  private follow(wizard: FlowStateModel, address: string): void {
    if (this.store.selectSnapshot(LoadingState.getLoading)) {
      this.router.currentNavigation()?.abort();
      return;
    }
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
    if (step && step.actions?.main?.state !== ButtonState.DISABLED) {
      this.flowFacade.runAction(step, FlowAction.MAIN);
    }
  }
}
