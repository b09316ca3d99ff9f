import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { UserLocationAcceptPrivacyPolicy, UserLocationDeclinePrivacyPolicy } from './user-location.actions';

/** The participant's answer to the privacy policy of the region. */
@Injectable({ providedIn: 'root' })
export class PrivacyPolicyFacade {
  private readonly store = inject(Store);

  acceptPrivacyPolicy(): void {
    this.store.dispatch(new UserLocationAcceptPrivacyPolicy());
  }

  declinePrivacyPolicy(): void {
    this.store.dispatch(new UserLocationDeclinePrivacyPolicy());
  }
}
