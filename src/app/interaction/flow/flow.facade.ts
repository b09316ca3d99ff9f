import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store, type ActionType } from '@ngxs/store';
import type { Observable } from 'rxjs';
import type { ButtonState } from '@app/base/enums/button';
import { delay } from '@app/base/helpers';
import { ExceptionClearAll } from '@app/server/errors/exception.actions';
import { KeyboardService } from '@app/device/keyboard/keyboard.service';
import { KeyboardState } from '@app/device/keyboard/keyboard.state';
import { getLastActionedAlert } from '../alert/alert.actions';
import { ChangesUnderWay } from '../lasting-changes/changes-under-way';
import { LoadingService } from '../loading/loading.service';
import { LoadingState } from '../loading/loading.state';
import { NavigationService } from '../navigation/navigation.service';
import {
  FlowBack,
  FlowExit,
  FlowExitWithConfirmation,
  FlowInitContext,
  FlowRequestCancellation,
  FlowSetActionState,
  FlowSetFlowEntryTwoFaRequiredIcon,
  FlowSetOrderEntryStepHintText,
} from './flow.actions';
import { getCurrentFlow, getProgressValue, getShowProgressBar, getStepState, isCurrentStep } from './flow.selectors';
import type { FlowAction, FlowExitOptions, FlowStep } from './flow.types';
import type { WizardActions } from './wizard-states';

/** What a page of a wizard shows around its own content. */
export interface FlowStepViewState {
  step: FlowStep | null;
  showProgressBar: boolean;
  /** From 0 to 1. */
  progressValue: number | null;
  isLoading: boolean;
}

/** The name of the button that shows a wizard's loading. */
export const FLOW_MAIN_TARGET = 'flow-main';

/** Time the keyboard needs to close. */
const keyboardClosingTime = 150;

/** How pages use the wizard they belong to. */
@Injectable({ providedIn: 'root' })
export class FlowFacade {
  private readonly store = inject(Store);
  private readonly navigationService = inject(NavigationService);
  private readonly loadingService = inject(LoadingService);
  private readonly keyboardService = inject(KeyboardService);
  private readonly changesUnderWay = inject(ChangesUnderWay);

  /** Makes the wizard with this state name the running one, at its first step. */
  start(flowName: string, setFlowContext: WizardActions['setFlowContext']): void {
    this.store.dispatch([new FlowInitContext(flowName), new setFlowContext({ addOptions: true })]);
  }

  getStepViewState(stepName: string): Observable<FlowStepViewState> {
    return this.store.select(
      createModelSelector({
        step: getStepState(stepName),
        showProgressBar: getShowProgressBar(stepName),
        progressValue: getProgressValue(stepName),
        isLoading: LoadingState.getLoading,
      }),
    );
  }

  async back(): Promise<void> {
    await this.clearExceptionsAndKeyboardStatus();
    const backAction = this.store.selectSnapshot(getCurrentFlow)?.backAction ?? FlowBack;
    if (this.mayLeavePage) {
      this.store.dispatch(new backAction());
    }
  }

  async validateAndGoBack(): Promise<void> {
    const wizard = this.store.selectSnapshot(getCurrentFlow);
    if (wizard?.flowSteps[wizard.currentStepIndex]?.canGoBack && this.mayLeavePage) {
      await this.back();
    }
  }

  /**
   * A press belongs to the page whose button it was. It counts only while the wizard is at that page's step, and neither on
   * its way to another page nor waiting for an answer.
   */
  takesPress({ name, pathParam }: Pick<FlowStep, 'name' | 'pathParam'>): boolean {
    return (
      this.store.selectSnapshot(isCurrentStep(name, pathParam)) &&
      !this.navigationService.isMoving &&
      !this.store.selectSnapshot(getLastActionedAlert).isShowing
    );
  }

  /** Nobody leaves a page while something is being sent from it, or while it gives way to another already. */
  get mayLeavePage(): boolean {
    return !this.loadingService.isLoading && !this.navigationService.isMoving && !this.changesUnderWay.isWizardSending;
  }

  /** Completes when the wizard is about to be left, not when the exit page is shown. */
  async exit(options?: FlowExitOptions): Promise<void> {
    await this.clearExceptionsAndKeyboardStatus();
    this.store.dispatch([new FlowRequestCancellation(), new FlowExit(options)]);
  }

  exitWithConfirmation(): void {
    this.store.dispatch(new FlowExitWithConfirmation());
  }

  /** Changes a button of the named step, if that is the current one: pages beneath it are alive and hear everything. */
  setFlowActionState(flowAction: FlowAction, state: ButtonState, stepName: string): void {
    this.store.dispatch(new FlowSetActionState(flowAction, state, stepName));
  }

  setFlowStepHint(hintText: string | null | undefined, stepName: string | null | undefined): void {
    this.store.dispatch(new FlowSetOrderEntryStepHintText(hintText, stepName));
  }

  setFlowTwoFaRequired(twoFaRequired: boolean | null | undefined, stepName: string | null | undefined): void {
    this.store.dispatch(new FlowSetFlowEntryTwoFaRequiredIcon(twoFaRequired, stepName));
  }

  /** Does what a press on the button does. `askPage` is run where the step table leaves that to the page. */
  runAction(step: FlowStep, actionType: FlowAction, askPage?: () => void): void {
    const action = step.actions?.[actionType];
    if (!action || !this.takesPress(step)) {
      return;
    }
    const { loadableUntil, stateAction } = action;
    if (loadableUntil) {
      const until = isActionClass(loadableUntil) ? loadableUntil : loadableUntil(this.store);
      this.loadingService.startLoading({ target: FLOW_MAIN_TARGET, until });
    }
    if (stateAction) {
      // What the server said to an earlier attempt no longer counts.
      this.store.dispatch(new ExceptionClearAll());
      this.store.dispatch(new stateAction());
    } else {
      askPage?.();
    }
  }

  async clearExceptionsAndKeyboardStatus(): Promise<void> {
    this.store.dispatch(new ExceptionClearAll());
    if (this.store.selectSnapshot(KeyboardState.isOpen)) {
      await this.keyboardService.hideKeyboard();
      await delay(keyboardClosingTime);
    }
  }
}

function isActionClass(value: ActionType | ((store: Store) => ActionType)): value is ActionType {
  return 'type' in value;
}
