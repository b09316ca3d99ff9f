import { inject, Injectable, type Signal } from '@angular/core';
import type { ValidatorFn } from '@angular/forms';
import { ResetForm } from '@ngxs/form-plugin';
import { Actions, ofActionSuccessful, Store } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { ExceptionClearAll } from '@app/server/errors/exception.actions';
import { GlobalizationFetchMissingCountries } from '@app/server/language/globalization.actions';
import { type CountryItem, GlobalizationState } from '@app/server/language/globalization.state';
import { UserState } from '@app/server/session/user.state';
import { FormUpdateFormValidation } from '@app/interaction/form/form.actions';
import { emailValidator } from './model';
import { PhoneValidator } from './phone-input/phone-validator';

/** What the fields of all forms share. */
@Injectable({ providedIn: 'root' })
export class FormFacade {
  private readonly store = inject(Store);
  private readonly actions = inject(Actions);

  readonly emailValidator = emailValidator;
  readonly onUpdateFormValidation$: Observable<FormUpdateFormValidation> = this.actions.pipe(
    ofActionSuccessful(FormUpdateFormValidation),
  );
  readonly onResetForm$: Observable<ResetForm> = this.actions.pipe(ofActionSuccessful(ResetForm));
  private readonly countryItems = this.store.selectSignal(GlobalizationState.getCountriesForSelect);
  private readonly phoneCountryItems = this.store.selectSignal(GlobalizationState.getCountriesWithPhonePrefix);

  get phoneValidator(): ValidatorFn {
    return PhoneValidator.validate(this.store);
  }

  /** Makes the fields of one form, or of every form on screen, show their errors. */
  updateFormValidation(path?: string | null): void {
    this.store.dispatch(new FormUpdateFormValidation(path));
  }

  /** Takes all server messages off fields and banners. */
  clearAllExceptions(): void {
    this.store.dispatch(new ExceptionClearAll());
  }

  /** For a field, while it is made. The countries may arrive only after it. */
  offerCountries(): Signal<CountryItem[]> {
    this.store.dispatch(new GlobalizationFetchMissingCountries());
    return this.countryItems;
  }

  offerPhoneCountries(): Signal<CountryItem[]> {
    this.store.dispatch(new GlobalizationFetchMissingCountries());
    return this.phoneCountryItems;
  }

  getDefaultCountry(): { code: string; name: string } | null {
    return this.store.selectSnapshot(UserState.getParticipant)?.locationCountry ?? null;
  }
}
