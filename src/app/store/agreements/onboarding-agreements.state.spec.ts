import { TestBed } from '@angular/core/testing';
import { provideStore, Store } from '@ngxs/store';
import { of } from 'rxjs';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { LoadingState } from '@app/interaction/loading/loading.state';
import { AgreementAction } from './agreement';
import {
  OnboardingAgreementsFetchAvailableAgreementsAtLogin,
  OnboardingAgreementsUpdateAgreementStatus,
} from './onboarding-agreements.actions';
import { NO_AGREEMENT, OnboardingAgreementsState } from './onboarding-agreements.state';

it('a mandatory agreement that is declined right after it was accepted waits for an answer again', () => {
  const entries = ['1', '2'].map((id) => ({ id, acceptanceRequired: true, status: 'PENDING' }));
  TestBed.configureTestingModule({
    providers: [
      provideStore([LoadingState, OnboardingAgreementsState]),
      { provide: WebApiService, useValue: { get: () => of({ entries }), post: () => of(null) } },
    ],
  });
  const store = TestBed.inject(Store);
  const answer = (id: string, status: AgreementAction) => {
    store.dispatch(new OnboardingAgreementsUpdateAgreementStatus({ id, status }));
    return store.selectSnapshot(OnboardingAgreementsState.getCurrentAgreementIndex);
  };
  store.dispatch(new OnboardingAgreementsFetchAvailableAgreementsAtLogin());
  expect(answer('1', AgreementAction.ACCEPTED)).toBe(1);
  expect(answer('1', AgreementAction.REJECTED)).toBe(0);
  expect(answer('1', AgreementAction.ACCEPTED)).toBe(1);
  expect(answer('2', AgreementAction.ACCEPTED)).toBe(NO_AGREEMENT);
  expect(answer('2', AgreementAction.REJECTED)).toBe(1);
  expect(answer('2', AgreementAction.ACCEPTED)).toBe(NO_AGREEMENT);
});
