/*
 * Connects the page that activates a phone number with the store: it selects the number and the
 * last answered alert, and dispatches the activation.
 */
import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import { getLastActionedAlert } from '@app/interaction/alert/alert.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { ActivatePhoneNumberActivateSecurityPhoneNumber } from '@app/store/auth/activate-phone-number/activate-phone-number.actions';
import { ActivatePhoneNumberState } from '@app/store/auth/activate-phone-number/activate-phone-number.state';

/**
 * A model of one key still gives an object, so the page reads view.phoneNumber.
 */
const getViewState = createModelSelector({ phoneNumber: ActivatePhoneNumberState.getPhoneNumber });

@Injectable({ providedIn: 'root' })
export class ActivatePhoneNumberFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly lastAlert$ = this.store.select(getLastActionedAlert);
  readonly viewState$ = this.store.select(getViewState);

  activateSecurityPhoneNumber(target?: string): void {
    // The action carries no number; the target only tells the loading service which button is
    // concerned.
    this.loadingService.dispatch(new ActivatePhoneNumberActivateSecurityPhoneNumber(), { target });
  }
}
