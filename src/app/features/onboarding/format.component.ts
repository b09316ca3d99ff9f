import { ChangeDetectionStrategy, Component, computed, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import { eyeOutline } from 'ionicons/icons';
import { BehaviorSubject, combineLatest, map } from 'rxjs';
import { FLOW_MAIN_TARGET } from '@app/interaction/flow/flow.facade';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { PreferencesSaveOnboardingFormat } from '@app/store/preferences/preferences.actions';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import type { FormatOption } from '@app/store/preferences/available-preferences';
import { PreferencesState } from '@app/store/preferences/preferences.state';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { bundleIcons } from '@app/shared/page/icon/icon-pictures';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { PreferenceChoiceComponent } from './preference-choice.component';

bundleIcons({ eyeOutline });

@Injectable({ providedIn: 'root' })
export class FormatFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);
  private readonly selectedFormat$ = new BehaviorSubject<FormatOption | undefined>(undefined);

  readonly viewState$ = combineLatest({
    allFormats: this.store.select(PreferencesState.getFormats),
    relevantFormats: this.store.select(PreferencesState.getPreferredFormats),
    selectedFormat: this.selectedFormat$,
  });

  selectFormat(format: FormatOption | undefined): void {
    this.selectedFormat$.next(format);
  }

  savePreferredFormat(code: string): void {
    this.loadingService.dispatch(new PreferencesSaveOnboardingFormat(code), { target: FLOW_MAIN_TARGET });
  }
}

/** Asks how numbers and dates are to be written. The page of the currency moves on once the format is saved. */
@Component({
  selector: 'tlm-onboarding-format',
  imports: [BannerContainerComponent, FlowStepComponent, IconComponent, PreferenceChoiceComponent, TranslatePipe],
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
      <h1 class="T2">{{ 'onboarding.text.PreferredFormat' | translate }}</h1>
      <div class="point">
        <tlm-icon name="eye-outline" />
        <p class="V2">{{ 'onboarding.text.PreferredFormatInstruction' | translate }}</p>
      </div>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container />
      <tlm-preference-choice
        name="format"
        searchLabel="onboarding.button.SearchFormats"
        searchHint="global.text.SearchCountry"
        [choices]="choices()"
        [relevantCodes]="relevantCodes()"
        [selectedCode]="view().selectedFormat?.code"
        (tlmSelect)="select($event)"
      />
    </ng-template>
  `,
  styleUrl: './onboarding-step.css',
})
export class OnboardingFormatComponent {
  private readonly facade = inject(FormatFacade);

  protected readonly step = OnboardingStep.FORMAT;
  protected readonly view = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly isSelected$ = this.facade.viewState$.pipe(map(({ selectedFormat }) => !!selectedFormat));
  protected readonly choices = computed(() =>
    this.view().allFormats.map(({ code, countryName, amountExample, dateExample }) => ({
      code,
      title: `${countryName} (${code.slice(0, 2).toUpperCase()})`,
      subtitle: `${amountExample} • ${dateExample}`,
    })),
  );
  protected readonly relevantCodes = computed(() => this.view().relevantFormats.map(({ code }) => code));

  constructor() {
    this.facade.selectFormat(this.view().relevantFormats[0]);
  }

  protected select(selectedCode: string): void {
    this.facade.selectFormat(this.view().allFormats.find(({ code }) => code === selectedCode));
  }

  protected save(): void {
    const { selectedFormat } = this.view();
    if (selectedFormat) {
      this.facade.savePreferredFormat(selectedFormat.code);
    }
  }
}
