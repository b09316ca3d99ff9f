import { Injectable } from '@angular/core';
import { State, StateToken, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { quitAlert, type FlowStateModel, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardDefaults, wizardState, type WizardActions } from '@app/interaction/flow/wizard-states';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import { ContactDataRequestContactEntrySubmission } from './contact-data.actions';
import type { ContactDataStateModel } from './contact-data.state';
import {
  FlowContactEntryBack,
  FlowContactEntryNext,
  FlowSetContactEntryCurrentStep,
  FlowSetContactEntryExitPath,
  FlowSetContactEntryFlowContext,
} from './contact-entry-flow.actions';
import { ContactEntryStep } from './contact-entry-step';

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
