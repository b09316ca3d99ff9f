import type { ButtonState } from '@app/base/enums/button';
import type { AlertConfig } from '@app/server/actions/alert.actions';
import type { NavigationOptions } from '../navigation/navigation.service';
import type { FlowAction, FlowExitOptions, FlowNextPayload, SetCurrentStepPayload } from './flow.types';

/** Makes a wizard the running one. */
export class FlowInitContext {
  static readonly type = '[Flow] Init Context';
  /** State name of the wizard. */
  constructor(public readonly path: string) {}
}

export class FlowNavigateForward {
  static readonly type = '[Flow] Navigate Forward';
  constructor(
    /** The address as a list of one. */
    public readonly url: string[],
    public readonly options?: NavigationOptions,
  ) {}
}

export class FlowExit {
  static readonly type = '[Flow] Exit';
  constructor(public readonly exitOptions?: FlowExitOptions) {}
}

export class FlowExitWithConfirmation {
  static readonly type = '[Flow] Exit With Confirmation';
  constructor(public readonly quitAlertOpts?: Partial<AlertConfig> | null) {}
}

/** Tells the server that the participant has left the wizard. */
export class FlowRequestCancellation {
  static readonly type = '[Flow] Request Cancellation';
}

/** Nobody knows whether the wizard of this run has sent what it was for. */
export class FlowLeaveOutcomeOpen {
  static readonly type = '[Flow] Leave Outcome Open';
  constructor(public readonly run: number) {}
}

export class FlowSetActionState {
  static readonly type = '[Flow] Set Action State';
  constructor(
    public readonly flowAction: FlowAction,
    public readonly state: ButtonState,
    /** Nothing happens while another step is the current one. */
    public readonly stepName?: string,
  ) {}
}

export class FlowSetOrderEntryStepHintText {
  static readonly type = '[Flow] Set Order Entry Step Hint Text';
  constructor(
    public readonly hintText: string | null | undefined,
    public readonly stepName: string | null | undefined,
  ) {}
}

export class FlowSetFlowEntryTwoFaRequiredIcon {
  static readonly type = '[Flow] Set Flow entry twoFaRequired icon';
  constructor(
    public readonly twoFaRequired: boolean | null | undefined,
    public readonly stepName: string | null | undefined,
  ) {}
}

/** What a wizard without a way back dispatches; nothing answers it. */
export class FlowBack {
  static readonly type = '[Flow] Back';
}

/** What a wizard's own actions carry: each of them extends one of these and adds its type. */
export class FlowContextAction {
  /** `addOptions` takes the steps anew from the step table. */
  constructor(public readonly payload: { addOptions: boolean }) {}
}

export class FlowCurrentStepAction {
  constructor(public readonly payload: SetCurrentStepPayload) {}
}

export class FlowNextAction {
  constructor(public readonly payload?: FlowNextPayload) {}
}
