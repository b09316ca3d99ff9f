import { Injectable } from '@angular/core';
import { State, StateToken, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';
import { quitAlert, type FlowStateModel, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardDefaults, wizardState, type WizardActions } from '@app/interaction/flow/wizard-states';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import { ContactDataRequestContactEntrySubmission } from './contact-data.actions';
import type { ContactDataStateModel } from './contact-data.state';
import { ContactEntryStep } from './contact-entry-step';

export class FlowSetContactEntryFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set Contact Entry Flow Context';
}

export class FlowSetContactEntryCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set Contact Entry Current Step';
}

export class FlowContactEntryNext extends FlowNextAction {
  static readonly type = '[Flow] Contact Entry Next';
}

export class FlowContactEntryBack {
  static readonly type = '[Flow] Contact Entry Back';
}

export class FlowSetContactEntryExitPath {
  static readonly type = '[Flow] Set Contact Entry Exit Path';
  constructor(public readonly exitPath: string) {}
}

export const CONTACT_ENTRY_FLOW = 'contactEntryFlow';

/** Both are there only once a participant has logged in; this state is there before. */
export const CONTACT_ENTRY_STEPS = new StateToken<FlowStepsStateModel>('contactEntryFlowSteps');
const CONTACT_DATA = new StateToken<ContactDataStateModel>('contactData');

export const contactEntryFlowActions: WizardActions = {
  setFlowContext: FlowSetContactEntryFlowContext,
  setCurrentStep: FlowSetContactEntryCurrentStep,
  next: FlowContactEntryNext,
  back: FlowContactEntryBack,
  setExitPath: FlowSetContactEntryExitPath,
};

/** The button of the last page to fill in. */
export const saveContactEntry = {
  label: 'personalData.button.Save',
  stateAction: FlowContactEntryNext,
  loadableUntil: ContactDataRequestContactEntrySubmission,
};

/** Edits the contacts of a group, its address, or both one after the other. */
@State<FlowStateModel>({
  name: CONTACT_ENTRY_FLOW,
  defaults: wizardDefaults(contactEntryFlowActions, {
    name: '/contact-entry',
    showProgressBar: true,
    exitPath: [''],
    exitAnimation: PageTransition.SLIDE_UP_DOWN,
    quitAlert: quitAlert(
      {
        id: 'quit-contact-entry-alert',
        headerNlsKey: 'personalData.title.QuitTask',
        subheader: 'personalData.text.QuitTask',
      },
      'personalData.button.Quit',
      'personalData.button.Continue',
    ),
  }),
})
@Injectable()
export class ContactEntryFlowState extends wizardState(contactEntryFlowActions, CONTACT_ENTRY_STEPS) {
  protected initFlow(context: StateContext<FlowStateModel>): Observable<unknown> {
    const categories = this.store.selectSnapshot(CONTACT_DATA).categories ?? [];
    const showProgressBar = categories.length > 1;
    if (!categories.some((category) => category.startsWith('CONTACT_'))) {
      return this.enterFirstStep(context, ContactEntryStep.ADDRESS_DATA, { showProgressBar });
    }
    const main = showProgressBar
      ? { label: 'personalData.button.Continue', stateAction: FlowContactEntryNext }
      : saveContactEntry;
    return this.enterFirstStep(context, ContactEntryStep.CONTACT_DATA, { showProgressBar, actions: { main } });
  }
}
