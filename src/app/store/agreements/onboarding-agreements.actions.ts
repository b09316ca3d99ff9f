import type { AgreementAction, AgreementEntry } from './agreement';

export class OnboardingAgreementsFetchAvailableAgreementsAtLogin {
  static readonly type = '[OnboardingAgreements] Fetch Available Agreements at login';
}

export class OnboardingAgreementsUpdateAgreementStatus {
  static readonly type = '[OnboardingAgreements] Update agreement status';
  constructor(public readonly payload: { id: AgreementEntry['id']; status: AgreementAction }) {}
}

export class OnboardingAgreementsUpdateCurrentIndex {
  static readonly type = '[OnboardingAgreements] Update Current Index';
  constructor(public readonly payload: { index: number }) {}
}

/** Of an answer to which the server's own was lost. */
export class OnboardingAgreementsFindOutcome {
  static readonly type = '[OnboardingAgreements] Find Outcome';
  constructor(public readonly payload: { id: AgreementEntry['id']; status: AgreementAction }) {}
}
