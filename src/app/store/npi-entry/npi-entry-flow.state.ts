/*
 * Binds the shared wizard flow to the identifier entry and fits its steps to the discrepancies at
 * hand. The action classes go to wizardState as one map, together with the token of the steps
 * state. When the flow is initialised, initFlow reads the discrepancies from the npiEntry data,
 * rewrites the list of steps and then enters the introduction. The discrepancies therefore have to
 * be in the store by then, because with null the citizenship pages drop out.
 */
import { Injectable } from '@angular/core';
import { State, StateToken, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';
import {
  quitAlert,
  type FlowStateModel,
  type FlowStep,
  type FlowStepsStateModel,
} from '@app/interaction/flow/flow.types';
import { wizardDefaults, wizardState, type WizardActions } from '@app/interaction/flow/wizard-states';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import type { NpiDiscrepancies } from './npi-entry';
import { NpiEntryStep } from './npi-entry-wizard';

export class FlowSetNpiEntryFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set NPI Entry Flow Context';
}

export class FlowSetNpiEntryCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set NPI Entry Current Step';
}

export class FlowNpiEntryNext extends FlowNextAction {
  static readonly type = '[Flow] NPI Entry Next';
}

export class FlowNpiEntryBack {
  static readonly type = '[Flow] NPI Entry Back';
}

export class FlowSetNpiEntryExitPath {
  static readonly type = '[Flow] Set NPI Entry Exit Path';
  constructor(public readonly exitPath: string) {}
}

export const NPI_ENTRY_FLOW = 'npiEntryFlow';

/** Both are there only once a participant has logged in; this state is there before. */
export const NPI_ENTRY_STEPS = new StateToken<FlowStepsStateModel>('npiEntryFlowSteps');
/**
 * Typed with just the part that initFlow reads. Going by token also spares an import of
 * npi-entry.state.ts, which itself imports this module and would close a cycle.
 */
const NPI_ENTRY = new StateToken<{ npiEntryDiscrepancies: { discrepancies: NpiDiscrepancies | null } }>('npiEntry');

/**
 * The steps state in npi-entry.state.ts is built from this same map, so flow and steps answer to
 * the same classes.
 */
export const npiEntryFlowActions: WizardActions = {
  setFlowContext: FlowSetNpiEntryFlowContext,
  setCurrentStep: FlowSetNpiEntryCurrentStep,
  next: FlowNpiEntryNext,
  back: FlowNpiEntryBack,
  setExitPath: FlowSetNpiEntryExitPath,
};

/** Settles what participant and company say differently, and takes the participant's identifiers. */
@State<FlowStateModel>({
  name: NPI_ENTRY_FLOW,
  defaults: wizardDefaults(npiEntryFlowActions, {
    name: '/natural-person-identifier',
    showProgressBar: true,
    exitPath: ['main'],
    exitAnimation: PageTransition.SLIDE_UP_DOWN,
    quitAlert: quitAlert(
      {
        id: 'quit-npi-entry-alert',
        headerNlsKey: 'naturalPersonIdentifier.text.WishToQuit',
        subheader: 'naturalPersonIdentifier.text.IfYouLeave',
      },
      'naturalPersonIdentifier.button.Quit',
      'naturalPersonIdentifier.button.Continue',
    ),
  }),
})
@Injectable()
export class NpiEntryFlowState extends wizardState(npiEntryFlowActions, NPI_ENTRY_STEPS) {
  protected initFlow(context: StateContext<FlowStateModel>): Observable<unknown> {
    const { discrepancies } = this.store.selectSnapshot(NPI_ENTRY).npiEntryDiscrepancies;
    // A flatMap, because one step may turn into none, one or several.
    const flowSteps = context.getState().flowSteps.flatMap((step) => toFlowSteps(step, discrepancies));
    // Stored before the first step is entered, so that whatever reads the steps from then on finds
    // the expanded list.
    context.patchState({ flowSteps });
    return this.enterFirstStep(context, NpiEntryStep.INTRODUCTION);
  }
}

/** Each citizenship that is in question has a page of its own. */
function toFlowSteps(step: FlowStep, discrepancies: NpiDiscrepancies | null): FlowStep[] {
  // The path parameter is the place in the full list, not a running number: for [a, null, b] the
  // pages get '0' and '2'. Without citizenship discrepancies the step vanishes.
  return step.name === NpiEntryStep.CITIZENSHIP_DISCREPANCY
    ? (discrepancies?.citizenships ?? []).flatMap((citizenship, index) =>
        citizenship ? [{ ...step, pathParam: String(index) }] : [],
      )
    : [step];
}
