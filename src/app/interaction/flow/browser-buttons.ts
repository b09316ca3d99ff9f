import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { NavigationEnd, NavigationSkipped, NavigationStart, ResolveEnd, Router } from '@angular/router';
import { Store } from '@ngxs/store';
import { Subject } from 'rxjs';
import { blurActiveElement } from '@app/base/helpers';
import { LoadingState } from '../loading/loading.state';
import { BrowserHistory } from '../navigation/browser-history';
import { NavigationService } from '../navigation/navigation.service';
import { findShownStep, isAddressOf } from './base-flow.state';
import { FlowExit, FlowRequestCancellation } from './flow.actions';
import { getCurrentFlow } from './flow.selectors';
import type { FlowStateModel } from './flow.types';

/**
 * Has the browser's own buttons do what the wizard's do: back leads to an earlier step where there is a way back, forward
 * presses the main button, and whoever leaves the wizard's pages has quit it. A wizard without an action that enters a
 * step, like the login, looks after itself. The pages of a wizard that is over are passed over on the way back, and nothing
 * leads forward to them: one of them would start it again.
 */
@Injectable({ providedIn: 'root' })
export class BrowserButtons {
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly history = inject(BrowserHistory);
  private readonly navigationService = inject(NavigationService);
  /** Has the page of the current step press its main button. */
  readonly forward$ = new Subject<void>();
  private isForwardPressed = false;
  /** Of all that have run: forms that follow one another are one wizard, whose name changes with the form. */
  private readonly wizardNames = new Set<string>();
  /** How many pages the way back goes once the router has returned to the page it came from. */
  private stepsBack = 0;

  constructor() {
    this.router.events.subscribe((event) => {
      const wizard = this.store.selectSnapshot(getCurrentFlow);
      const isFromBrowser = event instanceof NavigationStart && event.navigationTrigger === 'popstate';
      if (event instanceof NavigationEnd && wizard?.setCurrentStepAction) {
        this.wizardNames.add(wizard.name);
      }
      if (isFromBrowser && !(wizard && isAddressOf(wizard, event.url))) {
        this.passOver(event.url, !!wizard);
      } else if (event instanceof NavigationSkipped && this.stepsBack > 0) {
        this.location.historyGo(-this.stepsBack);
        this.stepsBack = 0;
      }
      if (!wizard?.setCurrentStepAction || this.router.currentNavigation()?.trigger !== 'popstate') {
        return;
      }
      if (event instanceof NavigationStart) {
        // As a tap on a button does. A field that kept the focus would start its loading anew with every press.
        blurActiveElement();
      } else if (event instanceof ResolveEnd && !this.navigationService.isSteppingBack) {
        this.follow(wizard, event.urlAfterRedirects);
      } else if (event instanceof NavigationSkipped && this.isForwardPressed) {
        this.isForwardPressed = false;
        // The router is on its way until its events have been heard.
        queueMicrotask(() => this.forward$.next());
      } else if (event instanceof NavigationEnd && !isAddressOf(wizard, event.urlAfterRedirects)) {
        this.store.dispatch([new FlowRequestCancellation(), new FlowExit({ exitPath: [event.urlAfterRedirects] })]);
      }
    });
  }

  /** A wizard that follows another at once has no page to return to: it stays on screen. */
  private passOver(address: string, isWizardRunning: boolean): void {
    const distance = this.history.distanceBack;
    if (distance !== 0 && [...this.wizardNames].some((name) => isAddressOf({ name }, address))) {
      this.stepsBack = distance > 0 && !isWizardRunning ? distance + 1 : 0;
      this.router.currentNavigation()?.abort();
    }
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
    const currentStep = flowSteps[currentStepIndex];
    if (!step || !setCurrentStepAction || step === currentStep) {
      return;
    }
    const { name: path, pathParam, canGoBack } = step;
    // A server may lead through the steps in another order than it lists them: only the history tells which came before.
    // What lies behind a page that is no step belongs to an earlier run.
    const { distanceBack, addressesBefore } = this.history;
    const wasPassed =
      distanceBack > 0 && addressesBefore.slice(0, distanceBack).every((before) => findShownStep(wizard, before ?? ''));
    if (wasPassed && currentStep.canGoBack) {
      this.store.dispatch(new setCurrentStepAction({ path, pathParam, state: { canGoBack } }));
    } else {
      // The router returns to the address it came from, and only there can the main button be pressed.
      this.isForwardPressed = distanceBack < 0 && canGoBack;
      this.router.currentNavigation()?.abort();
    }
  }
}
