import { Injectable } from '@angular/core';
import { State } from '@ngxs/store';
import { flowStep, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardStepsDefaults, wizardStepsState } from '@app/interaction/flow/wizard-states';
import { ContactDataRequestContactEntrySubmission } from './contact-data.actions';
import { ContactDataState } from './contact-data.state';
import { CONTACT_ENTRY_STEPS, contactEntryFlowActions, saveContactEntry } from './contact-entry-flow.state';
import { ContactEntryStep } from './contact-entry-step';
import { ContactDataType } from './contact-records';

const steps = [
  flowStep(ContactEntryStep.CONTACT_DATA, { canGoBack: false, actions: { main: saveContactEntry } }),
  flowStep(ContactEntryStep.ADDRESS_DATA, {
    shouldSkip: (store) => !store.selectSnapshot(ContactDataState.hasCategoryOfContactType)(ContactDataType.ADDRESS),
    actions: { main: saveContactEntry },
  }),
  flowStep(ContactEntryStep.CONFIRMATION, {
    resolverAction: ContactDataRequestContactEntrySubmission,
    canGoBack: false,
    canQuit: false,
    showProgressBar: false,
  }),
];

/** The steps of the wizard; the state of the first button is chosen at the start. */
@State<FlowStepsStateModel>({
  name: CONTACT_ENTRY_STEPS,
  defaults: wizardStepsDefaults(contactEntryFlowActions, steps),
})
@Injectable()
export class ContactEntryFlowStepsState extends wizardStepsState(contactEntryFlowActions) {}
