import { inject, Injectable } from '@angular/core';
import { Action, createSelector, Selector, State, Store, type StateContext, type TypedSelector } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { PrerequisiteType } from '@app/base/enums';
import { FlowExit } from '@app/interaction/flow/flow.actions';
import {
  flowStep,
  type FlowStep,
  type FlowStepAction,
  type FlowStepsStateModel,
} from '@app/interaction/flow/flow.types';
import { OnboardingAgreementsFetchAvailableAgreementsAtLogin } from '../agreements/onboarding-agreements.actions';
import { ContactDataState } from '../contact-data/contact-data.state';
import { PrerequisitesState } from '../prerequisites/prerequisites.state';
import { TwoFaSelectors } from '../two-fa/two-fa.selectors';
import {
  ONBOARDING_FLOW_STEPS,
  OnboardingFlowNext,
  OnboardingFlowSetOnboardingCurrentState,
  OnboardingFlowState,
  Skip2faStatus,
} from './onboarding-flow.state';
import { OnboardingStep } from './onboarding-step';

const {
  canSkipSecurityPhoneActivation,
  canSkipTalvorAccessActivation,
  canSkipSecurityPhoneWithoutConfirmation,
  canSkipTalvorAccessWithoutConfirmation,
  hasCompletedAccessAppActivation,
  hasCompletedSecurityPhoneActivation,
  hasPendingAccessAppActivation,
  hasPendingSecurityPhoneActivation,
  isTalvorAccessOnlyPendingSetupChannel,
} = TwoFaSelectors;

/** Whether the second factor is still open and the participant has decided so about it. */
const hasSecurityPrerequisite = (status: Skip2faStatus) =>
  createSelector(
    [PrerequisitesState.hasPrerequisitePending(PrerequisiteType.SECURITY), OnboardingFlowState.getFlowState],
    (isPending, { skip2faStatus }) => isPending && skip2faStatus === status,
  );

const shouldSkipWeakerSecurityStep = createSelector(
  [
    canSkipSecurityPhoneWithoutConfirmation,
    canSkipTalvorAccessWithoutConfirmation,
    isTalvorAccessOnlyPendingSetupChannel,
  ],
  (canSkipPhone, canSkipApp, isAppOnly) => canSkipPhone || (canSkipApp && isAppOnly),
);

type Rule = TypedSelector<boolean>;

const holds = (store: Store, rule: Rule) => store.selectSnapshot(rule);
const unlessAll =
  (...rules: Rule[]) =>
  (store: Store) =>
    !rules.every((rule) => holds(store, rule));
const unlessPending = (type: PrerequisiteType) => unlessAll(PrerequisitesState.hasPrerequisitePending(type));

const wantsSetUp = hasSecurityPrerequisite(Skip2faStatus.NONE);
const wantsNoSetUp = [Skip2faStatus.SKIP, Skip2faStatus.TRY_LATER].map(hasSecurityPrerequisite);
const skip: FlowStepAction = { label: 'onboarding.button.SecurityPhoneSkip', skipValidation: true };

/** Nobody gets out of the onboarding or back in it, except where a page offers it itself. */
function step(name: OnboardingStep, own: Partial<FlowStep> = {}): FlowStep {
  return flowStep(name, { canGoBack: false, canQuit: false, showProgressBar: true, ...own });
}

const steps: FlowStep[] = [
  step(OnboardingStep.WELCOME, {
    showProgressBar: false,
    actions: { main: { label: 'onboarding.button.WelcomeSave', hint: 'onboarding.text.WelcomeSaveHint' } },
  }),
  step(OnboardingStep.CURRENCY, {
    shouldSkip: unlessPending(PrerequisiteType.PREFERENCES),
    actions: { main: { label: 'onboarding.button.PreferredCurrencySave' } },
  }),
  step(OnboardingStep.FORMAT, {
    shouldSkip: unlessPending(PrerequisiteType.PREFERENCES),
    actions: { main: { label: 'onboarding.button.PreferredFormatSave' } },
  }),
  step(OnboardingStep.CONTACT_DATA, {
    shouldSkip: unlessPending(PrerequisiteType.PERSONAL_DATA),
    actions: { main: { label: 'onboarding.button.PersonalInfoSave' } },
  }),
  step(OnboardingStep.DATE_OF_BIRTH, {
    shouldSkip: unlessPending(PrerequisiteType.DATE_OF_BIRTH),
    actions: { main: { label: 'onboarding.button.SaveDetail' } },
  }),
  step(OnboardingStep.SECURITY_APP_INTRO, {
    shouldSkip: unlessAll(hasPendingAccessAppActivation),
    actions: { top: skip },
  }),
  step(OnboardingStep.SECURITY_APP_ACTIVATION, {
    shouldSkip: unlessAll(hasPendingAccessAppActivation, wantsSetUp),
    actions: { top: skip },
  }),
  step(OnboardingStep.SECURITY_APP_FINAL, { shouldSkip: unlessAll(hasCompletedAccessAppActivation) }),
  step(OnboardingStep.SECURITY_PHONE_INTRO, {
    shouldSkip: unlessAll(hasPendingSecurityPhoneActivation),
    actions: { top: skip },
  }),
  step(OnboardingStep.SECURITY_PHONE, {
    shouldSkip: unlessAll(hasPendingSecurityPhoneActivation, wantsSetUp),
    actions: { main: { label: 'onboarding.button.SecurityPhoneSave' }, top: skip },
  }),
  step(OnboardingStep.SECURITY_CODE, {
    shouldSkip: unlessAll(hasPendingSecurityPhoneActivation, wantsSetUp),
    actions: { top: skip },
  }),
  step(OnboardingStep.SECURITY_FINAL, {
    shouldSkip: unlessAll(hasCompletedSecurityPhoneActivation),
    actions: { main: { label: 'onboarding.button.SecurityFinal' } },
  }),
  step(OnboardingStep.SECURITY_SKIP, {
    shouldSkip: (store) =>
      holds(store, shouldSkipWeakerSecurityStep) || !wantsNoSetUp.some((rule) => holds(store, rule)),
    actions: { main: { label: 'onboarding.button.SecuritySkipSave' } },
  }),
  step(OnboardingStep.AGREEMENTS_INTRO, {
    shouldSkip: unlessPending(PrerequisiteType.AGREEMENTS),
    actions: {
      main: {
        label: 'onboarding.button.AgreementsContinue',
        loadableUntil: OnboardingAgreementsFetchAvailableAgreementsAtLogin,
      },
    },
  }),
  step(OnboardingStep.AGREEMENTS, { shouldSkip: unlessPending(PrerequisiteType.AGREEMENTS) }),
];

const phoneSteps: string[] = [
  OnboardingStep.SECURITY_PHONE_INTRO,
  OnboardingStep.SECURITY_PHONE,
  OnboardingStep.SECURITY_CODE,
];
const appSteps: string[] = [OnboardingStep.SECURITY_APP_INTRO, OnboardingStep.SECURITY_APP_ACTIVATION];

/** The steps of the onboarding and what each of them depends on. */
@State<FlowStepsStateModel>({
  name: ONBOARDING_FLOW_STEPS,
  defaults: { steps, setCurrentStepAction: OnboardingFlowSetOnboardingCurrentState, nextAction: OnboardingFlowNext },
})
@Injectable()
export class OnboardingFlowStepsState {
  private readonly store = inject(Store);

  /** With a contact step for each group that the server asks about, and with a way to skip only where there is one. */
  @Selector([
    ONBOARDING_FLOW_STEPS,
    ContactDataState.getCategories,
    canSkipSecurityPhoneActivation,
    canSkipTalvorAccessActivation,
  ])
  static getState(
    { steps: table }: FlowStepsStateModel,
    categories: string[],
    canSkipPhone: boolean,
    canSkipApp: boolean,
  ): { steps: FlowStep[] } {
    const mustStay = ({ name }: FlowStep) =>
      (phoneSteps.includes(name) && !canSkipPhone) || (appSteps.includes(name) && !canSkipApp);
    return {
      steps: table.flatMap((entry) => {
        if (entry.name === OnboardingStep.CONTACT_DATA) {
          return categories.map((pathParam) => ({ ...entry, pathParam }));
        }
        return mustStay(entry) ? { ...entry, actions: { ...entry.actions, top: undefined } } : entry;
      }),
    };
  }

  /** Enters the step asked for or the first behind it that is not to be skipped as things stand now. */
  @Action(OnboardingFlowNext)
  openStep(context: StateContext<FlowStepsStateModel>, { payload }: OnboardingFlowNext): Observable<unknown> | void {
    if (!payload) {
      return;
    }
    const table = this.store.selectSnapshot(OnboardingFlowStepsState.getState).steps;
    const position = table.findIndex(
      ({ name, pathParam }) => name === payload.step && (pathParam ?? null) === (payload.pathParam ?? null),
    );
    if (position < 0) {
      return;
    }
    const next = table
      .slice(position)
      .find(({ shouldSkip }) => !(typeof shouldSkip === 'function' ? shouldSkip(this.store) : shouldSkip));
    return context.dispatch(
      next
        ? new OnboardingFlowSetOnboardingCurrentState({ path: next.name, pathParam: next.pathParam, state: next })
        : new FlowExit(),
    );
  }
}
