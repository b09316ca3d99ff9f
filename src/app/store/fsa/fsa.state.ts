import { Injectable } from '@angular/core';
import { State, type ActionType } from '@ngxs/store';
import { flowStep, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { WizardDataState } from '@app/interaction/flow/wizard-data.state';
import { wizardStepsDefaults, wizardStepsState } from '@app/interaction/flow/wizard-states';
import { FsaConfirmationState, FsaSubmitFsaAccount } from './fsa-confirmation.state';
import { FsaDetailsState } from './fsa-details.state';
import { FlowFsaNext, FSA_STEPS, fsaFlowActions } from './fsa-flow.state';
import { FsaRequestFsaSummary, FsaSummaryState } from './fsa-summary.state';
import { FsaRequestTaxpayerDetails, FsaTaxpayerDetailsState } from './fsa-taxpayer-details.state';
import { FsaStep } from './fsa-wizard';

const goOn = (label: string, loadableUntil: ActionType) => ({
  main: { label: `germanTax.button.${label}`, stateAction: FlowFsaNext, loadableUntil },
});

const steps = [
  flowStep(FsaStep.FSA_DETAILS, { canGoBack: false, actions: goOn('Next', FsaRequestTaxpayerDetails) }),
  flowStep(FsaStep.TAXPAYER_DETAILS, {
    resolverAction: FsaRequestTaxpayerDetails,
    shouldSkip: (store) => store.selectSnapshot(FsaTaxpayerDetailsState.canSkipTaxpayerDetailsStep),
    actions: goOn('Next', FsaRequestFsaSummary),
  }),
  flowStep(FsaStep.SUMMARY, {
    resolverAction: FsaRequestFsaSummary,
    actions: goOn('Submit', FsaSubmitFsaAccount),
  }),
  flowStep(FsaStep.CONFIRMATION, {
    resolverAction: FsaSubmitFsaAccount,
    canGoBack: false,
    canQuit: false,
    showProgressBar: false,
  }),
];

/** The steps of the wizard; tax numbers that the server has already are not asked for. */
@State<FlowStepsStateModel>({ name: FSA_STEPS, defaults: wizardStepsDefaults(fsaFlowActions, steps) })
@Injectable()
export class FsaFlowStepsState extends wizardStepsState(fsaFlowActions) {}

const children = [FsaDetailsState, FsaTaxpayerDetailsState, FsaSummaryState, FsaConfirmationState];

/** A German tax allowance while it is requested, one child for each call of the server. */
@State({ name: 'fsa', children })
@Injectable()
export class FsaState extends WizardDataState {}

/** The parent before its children. */
export const fsaStates = [FsaState, ...children, FsaFlowStepsState];
