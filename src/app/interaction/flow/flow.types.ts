import { StateToken, type ActionType, type Store } from '@ngxs/store';
import { MessageSeverity } from '@app/base/enums';
import type { ButtonState } from '@app/base/enums/button';
import type { AlertConfig } from '@app/server/actions/alert.actions';
import type { PageTransition } from '../navigation/page-transition';

/** The class of an action that can be made with nothing but the arguments named here. */
export interface FlowActionClass<Arguments extends unknown[] = [], Instance = object> {
  readonly type: string;
  new (...args: Arguments): Instance;
}

/** The places of a step's buttons: the footer and the end of the toolbar. */
export const FlowAction = { MAIN: 'main', TOP: 'top' } as const;
export type FlowAction = (typeof FlowAction)[keyof typeof FlowAction];

/** One button of a step. Without a `stateAction` its tap goes to the step's page. */
export interface FlowStepAction {
  /** Translation key. */
  label?: string;
  icon?: string;
  /** Translation key of a note with markup under the main button. */
  hint?: string;
  stateAction?: FlowActionClass;
  /** The main button shows its loading from the tap until this action completes. */
  loadableUntil?: ActionType | ((store: Store) => ActionType);
  /** Missing means enabled. */
  state?: ButtonState;
  /** The server will ask for a second factor. */
  twoFaRequired?: boolean;
  skipValidation?: boolean;
}

export interface FlowStep {
  /** Also the last part of the page's address, followed by `pathParam` where there is one. */
  name: string;
  /** Tells steps of the same name apart. */
  pathParam?: string;
  index?: number;
  canGoBack: boolean;
  canQuit: boolean;
  /** Missing means as the wizard has it. */
  showProgressBar?: boolean;
  ignoreQuitAlert: boolean;
  /** Runs before the step is entered; the move waits for it. */
  resolverAction?: FlowActionClass;
  /** Asked after the resolver action. */
  shouldSkip?: true | ((store: Store) => boolean);
  actions?: { main?: FlowStepAction; top?: FlowStepAction };
}

export interface SetCurrentStepPayload {
  /** Name of the step. */
  path: string;
  pathParam?: string | null;
  currentStepIndex?: number;
  /** Merged into the wizard's entry of the step. */
  state?: Partial<FlowStep>;
  fromBack?: boolean;
}

export interface FlowNextPayload {
  step: string;
  pathParam?: string | null;
  /** Which press leads there, where other steps were passed over. */
  press?: number;
}

export interface FlowExitOptions {
  /** Replaces the wizard's own. */
  exitPath?: string[] | null;
  /** Replaces the wizard's own. */
  exitAnimation?: PageTransition | null;
  /** Opened one after another on top of the exit page. */
  forwardPaths?: string[] | null;
  queryParams?: Record<string, unknown> | null;
}

/** One wizard while it runs. */
export interface FlowStateModel {
  /** The part of the address that all its pages share. */
  name: string;
  flowSteps: FlowStep[];
  currentStepIndex: number;
  /** Data of the wizard's own. */
  flowCustomState: Record<string, unknown> | null;
  /** Route commands of the page shown after the wizard. */
  exitPath: string[];
  /** None: the exit is not animated. */
  exitAnimation: PageTransition | null;
  /** The question asked before quitting. */
  quitAlert: AlertConfig | null;
  showProgressBar: boolean;
  setCurrentStepAction: FlowActionClass<[SetCurrentStepPayload]> | null;
  nextAction: FlowActionClass<[FlowNextPayload?]> | null;
  backAction: FlowActionClass | null;
}

/** The steps of a wizard as they are defined. */
export interface FlowStepsStateModel {
  setCurrentStepAction: FlowActionClass<[SetCurrentStepPayload]> | null;
  nextAction: FlowActionClass<[FlowNextPayload?]> | null;
  steps: FlowStep[];
}

/** Beside `currentFlow` it holds every wizard's state under the wizard's name. */
export interface FlowRootStateModel {
  /** State name of the running wizard. */
  currentFlow: string | null;
  /** Counts the wizards that have been started. */
  run: number;
  /** The run that may have sent what it was for, though no answer says so. */
  runWithOpenOutcome?: number;
}

export const FLOW_STATE = new StateToken<FlowRootStateModel>('flow');

/** Pressed in any alert, the button with this action leaves the running wizard. */
export const QUIT_WITH_CONFIRMATION = 'quit-with-confirmation';

/** The question asked before quitting; the names of its two buttons are translation keys. */
export function quitAlert(texts: Omit<AlertConfig, 'actions'>, quit: string, goOn: string): AlertConfig {
  return {
    alertLevel: MessageSeverity.WARNING,
    ...texts,
    actions: [
      { action: QUIT_WITH_CONFIRMATION, textKey: quit, cssClass: 'destructive' },
      { action: 'cancel-quit', textKey: goOn },
    ],
  };
}

/** A step with a way back and a way out; it names only what is its own. */
export function flowStep(name: string, own: Partial<FlowStep> = {}): FlowStep {
  return { name, canGoBack: true, canQuit: true, ignoreQuitAlert: false, ...own };
}

/** The state of a wizard that has not run yet; a wizard names only what is its own. */
export function flowDefaults(own: Pick<FlowStateModel, 'name'> & Partial<FlowStateModel>): FlowStateModel {
  return {
    flowSteps: [],
    currentStepIndex: 0,
    flowCustomState: null,
    exitPath: ['/main'],
    exitAnimation: null,
    quitAlert: null,
    showProgressBar: false,
    setCurrentStepAction: null,
    nextAction: null,
    backAction: null,
    ...own,
  };
}
