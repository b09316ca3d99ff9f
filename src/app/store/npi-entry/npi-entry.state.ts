/*
 * Puts the wizard together: the steps with their skip rules, buttons and load actions, the state
 * that holds these steps, and the list of data states to register. The skip rules are functions on
 * the store, so they can follow answers given on earlier pages. The flow state itself is not in
 * the exported list; it finds the steps and the data through their tokens.
 */
import { Injectable, type Type } from '@angular/core';
import { State } from '@ngxs/store';
import { flowStep, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { WizardDataState } from '@app/interaction/flow/wizard-data.state';
import { wizardStepsDefaults, wizardStepsState } from '@app/interaction/flow/wizard-states';
import { NpiEntryDiscrepanciesState } from './npi-entry-discrepancies.state';
import { FlowNpiEntryNext, NPI_ENTRY_STEPS, npiEntryFlowActions } from './npi-entry-flow.state';
import { NpiEntryIdentityState } from './npi-entry-identity.state';
import { NpiEntryPersonalDetailsState } from './npi-entry-personal-details.state';
import { NpiEntrySummaryState } from './npi-entry-summary.state';
import { NpiEntryStep } from './npi-entry-wizard';
import {
  NpiEntryLoadIdentity,
  NpiEntryLoadPersonalDetails,
  NpiEntryRequestNpiEntrySubmission,
} from './npi-entry.actions';

const goOn = { main: { label: 'naturalPersonIdentifier.button.Continue', stateAction: FlowNpiEntryNext } };

/** The move to the next page may have to wait for an answer. */
const sendChoice = { main: { ...goOn.main, loadableUntil: FlowNpiEntryNext } };

/**
 * One entry for each kind of page, in the order of the wizard.
 */
const steps = [
  flowStep(NpiEntryStep.INTRODUCTION, { canGoBack: false, showProgressBar: false, actions: goOn }),
  flowStep(NpiEntryStep.DOB_DISCREPANCY, {
    shouldSkip: (store) => !store.selectSnapshot(NpiEntryDiscrepanciesState.hasDobDiscrepancy),
    actions: sendChoice,
  }),
  flowStep(NpiEntryStep.CITIZENSHIP_DISCREPANCY, {
    // Covers the citizenship pages as a whole; the flow state later makes one page per discrepancy
    // out of this entry.
    shouldSkip: (store) => !store.selectSnapshot(NpiEntryDiscrepanciesState.hasCitizenshipDiscrepancy),
    actions: sendChoice,
  }),
  flowStep(NpiEntryStep.PERSONAL_DETAILS, {
    resolverAction: NpiEntryLoadPersonalDetails,
    // Depends on the answer about the date: choosing the company's date makes this page needless,
    // choosing OTHER makes it necessary again.
    shouldSkip: (store) => !store.selectSnapshot(NpiEntryDiscrepanciesState.shouldConfirmPersonalDetails),
    actions: sendChoice,
  }),
  flowStep(NpiEntryStep.IDENTITY, {
    resolverAction: NpiEntryLoadIdentity,
    // The button below names the submission request rather than the next step, because the
    // confirmation page sends that request as its resolver action.
    shouldSkip: (store) => !store.selectSnapshot(NpiEntryDiscrepanciesState.shouldConfirmIdentity),
    actions: {
      main: {
        label: 'naturalPersonIdentifier.button.Submit',
        stateAction: FlowNpiEntryNext,
        loadableUntil: NpiEntryRequestNpiEntrySubmission,
      },
    },
  }),
  flowStep(NpiEntryStep.CONFIRMATION, {
    resolverAction: NpiEntryRequestNpiEntrySubmission,
    canGoBack: false,
    canQuit: false,
    showProgressBar: false,
  }),
];

/** The steps of the wizard before the discrepancies are known. */
@State<FlowStepsStateModel>({ name: NPI_ENTRY_STEPS, defaults: wizardStepsDefaults(npiEntryFlowActions, steps) })
@Injectable()
export class NpiEntryFlowStepsState extends wizardStepsState(npiEntryFlowActions) {}

/**
 * Used twice, since NGXS wants child states both named by their parent and registered themselves.
 * One array keeps the two lists alike.
 */
const children = [
  NpiEntryDiscrepanciesState,
  NpiEntryPersonalDetailsState,
  NpiEntryIdentityState,
  NpiEntrySummaryState,
];

/** What the identifier wizard collects. */
@State({ name: 'npiEntry', children })
@Injectable()
class NpiEntryState extends WizardDataState {}

/** The parent before its children. */
export const npiEntryStates: Type<unknown>[] = [NpiEntryState, ...children, NpiEntryFlowStepsState];
