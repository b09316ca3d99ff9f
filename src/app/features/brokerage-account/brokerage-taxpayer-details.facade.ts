import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import { BrokerageTaxpayerDetailsState as State } from '@app/store/brokerage-account/brokerage-taxpayer-details.state';

const getViewState = createModelSelector({
  messages: State.getMessages,
  joint: State.isJoint,
  participant: State.getReceivedTinInfo,
  spouse: State.getReceivedSpouse,
  countries: State.getCountries,
});

/** The tax data that the server holds, and what of a spouse's address it needs. */
@Injectable({ providedIn: 'root' })
export class BrokerageTaxpayerDetailsFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);
  readonly isStreetAndCityRequired$ = this.store.select(State.isStreetAndCityRequired);
  readonly isRegionAndPostalCodeRequired$ = this.store.select(State.isRegionAndPostalCodeRequired);
}
