import { ChangeDetectionStrategy, Component, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { Actions, ofActionSuccessful, Store } from '@ngxs/store';
import { FLOW_MAIN_TARGET } from '@app/interaction/flow/flow.facade';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { TwoFaAcceptWeakerSecurity } from '@app/store/two-fa/two-fa.actions';
import { OnboardingFacade } from '@app/store/onboarding/onboarding.facade';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { CheckboxComponent } from '@app/shared/forms/checkbox/checkbox.component';
import { ChoiceRowComponent } from '@app/shared/forms/choice/choice-row.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

@Injectable({ providedIn: 'root' })
export class OnboardingSecuritySkipFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);
  readonly onSuccessAcceptWeakerSecurity$ = inject(Actions).pipe(ofActionSuccessful(TwoFaAcceptWeakerSecurity));

  acceptWeakerSecurity(): void {
    this.loadingService.dispatch(new TwoFaAcceptWeakerSecurity(), { target: FLOW_MAIN_TARGET });
  }
}

/** Whoever does without a second factor says so by a tick. */
@Component({
  selector: 'tlm-onboarding-security-skip',
  imports: [
    BannerContainerComponent,
    ButtonComponent,
    CheckboxComponent,
    ChoiceRowComponent,
    FlowStepComponent,
    IconComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step
      [name]="step"
      [canGoOn]="isAccepted$"
      [headerTemplate]="header"
      [footerTemplate]="footer"
      (tlmMain)="accept()"
    />
    <ng-template #header>
      <tlm-banner-container />
      <tlm-icon class="picture" name="assets/icons/thief-icon.svg" />
      <h1 class="T2">{{ 'onboarding.text.SecuritySkip' | translate }}</h1>
      <p class="P1 text">{{ 'onboarding.text.SecuritySkipInstruction' | translate }}</p>
      <tlm-button
        class="back"
        kind="worker"
        size="small"
        icon="chevron-back"
        iconSlot="start"
        [inverted]="true"
        (tlmClick)="onboardingFacade.back()"
        >{{ 'onboarding.button.SecuritySkipGoBack' | translate }}</tlm-button
      >
    </ng-template>
    <ng-template #footer>
      <tlm-choice-row class="on-dark" title="onboarding.text.SecuritySkipAccept">
        <tlm-checkbox name="accepted" [checked]="accepted()" (tlmChange)="accepted.set(!accepted())" />
      </tlm-choice-row>
    </ng-template>
  `,
  styleUrl: './onboarding-step.css',
})
export class OnboardingSecuritySkipComponent {
  private readonly facade = inject(OnboardingSecuritySkipFacade);
  protected readonly onboardingFacade = inject(OnboardingFacade);

  protected readonly step = OnboardingStep.SECURITY_SKIP;
  protected readonly accepted = signal(false);
  protected readonly isAccepted$ = toObservable(this.accepted);

  constructor() {
    this.facade.onSuccessAcceptWeakerSecurity$
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.onboardingFacade.next(this.step));
  }

  protected accept(): void {
    if (this.accepted()) {
      this.facade.acceptWeakerSecurity();
    }
  }
}
