import { inject, Injectable } from '@angular/core';
import { createSelector, Selector, State, StateToken, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { getLastActionedAlert } from '@app/interaction/alert/alert.actions';
import {
  FlowContextAction,
  FlowCurrentStepAction,
  FlowExit,
  FlowNextAction,
  FlowRequestCancellation,
} from '@app/interaction/flow/flow.actions';
import { FLOW_MAIN_TARGET } from '@app/interaction/flow/flow.facade';
import { quitAlert, type FlowStateModel, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardDefaults, wizardState, type WizardActions } from '@app/interaction/flow/wizard-states';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import { TavElectionStep } from './tav-election-wizard';

export class FlowSetTavElectionFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set TAV Election Flow Context';
}

export class FlowSetTavElectionCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set TAV Election Current Step';
}

export class FlowTavElectionNext extends FlowNextAction {
  static readonly type = '[Flow] TAV Election Next';
}

export class FlowTavElectionBack {
  static readonly type = '[Flow] TAV Election Back';
}

export class FlowSetTavElectionExitPath {
  static readonly type = '[Flow] Set TAV Election Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}

export const TAV_ELECTION_FLOW = 'tavElectionFlow';

/** What the buttons of the election's alerts ask for. */
export const GO_TO_ACCOUNTS = 'tav-election-go-to-accounts';
export const GO_TO_NEXT_STEP = 'tav-election-go-to-next-Step';

export const tavElectionFlowActions: WizardActions = {
  setFlowContext: FlowSetTavElectionFlowContext,
  setCurrentStep: FlowSetTavElectionCurrentStep,
  next: FlowTavElectionNext,
  back: FlowTavElectionBack,
  setExitPath: FlowSetTavElectionExitPath,
};

/** The step table and the data are there only once a participant has logged in; this state is there before. */
export const TAV_ELECTION_STEPS = new StateToken<FlowStepsStateModel>('tavElectionFlowSteps');
const INTRODUCTION = new StateToken<{ electionOpen: boolean | null } | undefined>('introduction');
const isOpen = createSelector([INTRODUCTION], (introduction) => !!introduction?.electionOpen);

/** The choice of how the tax on vesting shares is paid; of a closed election it only shows what was chosen. */
@State<FlowStateModel>({
  name: TAV_ELECTION_FLOW,
  defaults: wizardDefaults(tavElectionFlowActions, {
    name: '/tav-election',
    showProgressBar: true,
    exitPath: [''],
    exitAnimation: PageTransition.SLIDE_UP_DOWN,
    quitAlert: quitAlert(
      {
        id: 'quit-tav-election-alert',
        headerNlsKey: 'tavElections.title.QuitTask',
        message: 'tavElections.text.QuitTask',
      },
      'tavElections.button.Quit',
      'tavElections.button.QuitCancel',
    ),
  }),
})
@Injectable()
export class TavElectionFlowState extends wizardState(tavElectionFlowActions, TAV_ELECTION_STEPS) {
  @Selector()
  static getFlowState({ flowCustomState }: FlowStateModel): FlowStateModel['flowCustomState'] {
    return flowCustomState;
  }

  private readonly loadingService = inject(LoadingService);

  constructor() {
    super();
    this.store.select(getLastActionedAlert).subscribe(({ isShowing, action }) => {
      if (!isShowing) {
        this.followAlert(action);
      }
    });
  }

  protected initFlow(context: StateContext<FlowStateModel>): Observable<unknown> {
    return this.store.selectSnapshot(isOpen)
      ? this.enterFirstStep(context, TavElectionStep.START)
      : this.enterFirstStep(context, TavElectionStep.REVIEW, {
          canQuit: true,
          ignoreQuitAlert: true,
          showProgressBar: false,
          actions: {},
        });
  }

  private followAlert(action: string | null | undefined): void {
    if (action === GO_TO_ACCOUNTS) {
      const forwardPaths = ['/main/tabs/more', '/main/tabs/more/bank-accounts'];
      this.store.dispatch([new FlowRequestCancellation(), new FlowExit({ forwardPaths })]);
    } else if (action === GO_TO_NEXT_STEP) {
      // By name: the step behind the summary submits the election.
      this.loadingService.dispatch(new FlowTavElectionNext({ step: TavElectionStep.SUMMARY }), {
        target: FLOW_MAIN_TARGET,
      });
    }
  }
}
