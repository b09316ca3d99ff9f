import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { combineLatest } from 'rxjs';
import { getLastActionedAlert } from '@app/server/actions/alert.actions';
import { ActivatePhoneNumberActivateSecurityPhoneNumber } from '@app/store/auth/activate-phone-number/activate-phone-number.actions';
import { ActivatePhoneNumberState } from '@app/store/auth/activate-phone-number/activate-phone-number.state';
import { LoadingService } from '@app/ui/loading/loading.service';

@Injectable({ providedIn: 'root' })
export class ActivatePhoneNumberFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly lastAlert$ = this.store.select(getLastActionedAlert);
  readonly viewState$ = combineLatest({ phoneNumber: this.store.select(ActivatePhoneNumberState.getPhoneNumber) });

  activateSecurityPhoneNumber(target?: string): void {
    this.loadingService.dispatch(new ActivatePhoneNumberActivateSecurityPhoneNumber(), { target });
  }
}
