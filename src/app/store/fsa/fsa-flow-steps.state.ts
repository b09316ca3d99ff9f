import { Injectable } from '@angular/core';
import { State, type ActionType } from '@ngxs/store';
import { flowStep, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardStepsDefaults, wizardStepsState } from '@app/interaction/flow/wizard-states';
import { FlowFsaNext } from './fsa-flow.actions';
import { FSA_STEPS, fsaFlowActions } from './fsa-flow.state';
import { FsaStep } from './fsa-step';
import { FsaTaxpayerDetailsState } from './fsa-taxpayer-details.state';
import { FsaRequestFsaSummary, FsaRequestTaxpayerDetails, FsaSubmitFsaAccount } from './fsa.actions';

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
