import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { GlobalizationState } from '@app/server/language/globalization.state';
import { FormCancelInputAlerts, FormUpdateFormValidation } from '../form/form.actions';
import type { LookupListItem } from './lookup-list-item';
import { SearchSetSelectedItem } from './search.actions';
import { SearchState } from './search.state';

/** What fields that offer a list share with that list. */
@Injectable({ providedIn: 'root' })
export class CountryLookupFacade {
  private readonly store = inject(Store);

  readonly allCountries$ = this.store.select(GlobalizationState.getCountriesWithPhonePrefix);
  readonly item$ = this.store.select(SearchState.getLastSelectedItem);

  cancelAlerts(): void {
    this.store.dispatch(new FormCancelInputAlerts());
  }

  sendSelectedItem(item: LookupListItem): void {
    this.store.dispatch(new SearchSetSelectedItem(item));
  }

  updateFormValidation(formPath: string): void {
    this.store.dispatch(new FormUpdateFormValidation(formPath));
  }
}
