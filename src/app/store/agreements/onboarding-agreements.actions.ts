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
