import { ChangeDetectionStrategy, Component, computed, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { Actions, ofActionSuccessful, Store } from '@ngxs/store';
import { BehaviorSubject, combineLatest, map } from 'rxjs';
import { PreferenceType } from '@app/base/enums';
import { FLOW_MAIN_TARGET } from '@app/interaction/flow/flow.facade';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { PreferencesSetPreferences } from '@app/store/preferences/preferences.actions';
import { OnboardingFacade } from '@app/store/onboarding/onboarding.facade';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import type { CurrencyOption } from '@app/store/preferences/available-preferences';
import { PreferencesState } from '@app/store/preferences/preferences.state';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { PreferenceChoiceComponent } from './preference-choice.component';

@Injectable({ providedIn: 'root' })
export class CurrencyFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);
  private readonly selectedCurrency$ = new BehaviorSubject<CurrencyOption | undefined>(undefined);

  readonly viewState$ = combineLatest({
    allCurrencies: this.store.select(PreferencesState.getCurrencies),
    relevantCurrencies: this.store.select(PreferencesState.getPreferredCurrencies),
    selectedCurrency: this.selectedCurrency$,
  });
  readonly successOfSaveCurrency$ = inject(Actions).pipe(ofActionSuccessful(PreferencesSetPreferences));

  selectCurrency(currency: CurrencyOption | undefined): void {
    this.selectedCurrency$.next(currency);
  }

  setPreferredCurrency(code: string): void {
    const preferences = [{ type: PreferenceType.REPORTING_CURRENCY, value: code }];
    this.loadingService.dispatch(new PreferencesSetPreferences(preferences), { target: FLOW_MAIN_TARGET });
  }
}

/** Asks for the currency of the participant's total. */
@Component({
  selector: 'tlm-onboarding-currency',
  imports: [BannerContainerComponent, FlowStepComponent, PreferenceChoiceComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step
      [name]="step"
      [canGoOn]="isSelected$"
      [headerTemplate]="header"
      [bodyTemplate]="body"
      (tlmMain)="save()"
    />
    <ng-template #header>
      <h1 class="T2">{{ 'onboarding.text.PreferredCurrency' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container />
      <tlm-preference-choice
        name="currency"
        searchLabel="onboarding.button.SearchCurrencies"
        searchHint="onboarding.text.SearchCurrencies"
        [choices]="choices()"
        [relevantCodes]="relevantCodes()"
        [selectedCode]="view().selectedCurrency?.code"
        (tlmSelect)="select($event)"
      />
    </ng-template>
  `,
})
export class OnboardingCurrencyComponent {
  private readonly facade = inject(CurrencyFacade);
  private readonly onboardingFacade = inject(OnboardingFacade);

  protected readonly step = OnboardingStep.CURRENCY;
  protected readonly view = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly isSelected$ = this.facade.viewState$.pipe(map(({ selectedCurrency }) => !!selectedCurrency));
  protected readonly choices = computed(() =>
    this.view().allCurrencies.map(({ code, name }) => ({ code, title: `${name} (${code})` })),
  );
  protected readonly relevantCodes = computed(() => this.view().relevantCurrencies.map(({ code }) => code));

  constructor() {
    this.facade.selectCurrency(this.view().relevantCurrencies[0]);
    // The format is saved by the same action, and this page is still there then.
    this.facade.successOfSaveCurrency$
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.onboardingFacade.next(OnboardingStep.CURRENCY, OnboardingStep.FORMAT));
  }

  protected select(selectedCode: string): void {
    this.facade.selectCurrency(this.view().allCurrencies.find(({ code }) => code === selectedCode));
  }

  protected save(): void {
    const { selectedCurrency } = this.view();
    if (selectedCurrency) {
      this.facade.setPreferredCurrency(selectedCurrency.code);
    }
  }
}
