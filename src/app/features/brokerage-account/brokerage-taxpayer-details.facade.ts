import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { combineLatest } from 'rxjs';
import { BrokerageTaxpayerDetailsState as State } from '@app/store/brokerage-account/brokerage-taxpayer-details.state';

/** The tax data that the server holds, and what of a spouse's address it needs. */
@Injectable({ providedIn: 'root' })
export class BrokerageTaxpayerDetailsFacade {
  private readonly store = inject(Store);

  readonly viewState$ = combineLatest({
    messages: this.store.select(State.getMessages),
    joint: this.store.select(State.isJoint),
    participant: this.store.select(State.getReceivedTinInfo),
    spouse: this.store.select(State.getReceivedSpouse),
    countries: this.store.select(State.getCountries),
  });
  readonly isStreetAndCityRequired$ = this.store.select(State.isStreetAndCityRequired);
  readonly isRegionAndPostalCodeRequired$ = this.store.select(State.isRegionAndPostalCodeRequired);
}
