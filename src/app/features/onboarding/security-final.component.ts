import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { OnboardingFacade } from '@app/store/onboarding/onboarding.facade';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { FlowFacade } from '@app/ui/flow/flow.facade';
import { FlowAction } from '@app/ui/flow/flow.types';

/** Confirms that codes can be sent to the participant's phone. */
@Component({
  selector: 'tlm-onboarding-security-final',
  imports: [FlowStepComponent, IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" />
    <ng-template #header>
      <tlm-icon class="picture" name="assets/icons/shield-icon.svg" />
      <h1 class="T2">{{ 'onboarding.text.SecurityFinal' | translate }}</h1>
      <p class="P1 text">{{ 'onboarding.text.SecurityFinalInstruction' | translate }}</p>
    </ng-template>
  `,
  styleUrl: './onboarding-step.css',
})
export class OnboardingSecurityFinalComponent {
  private readonly facade = inject(OnboardingFacade);
  protected readonly step = OnboardingStep.SECURITY_FINAL;

  constructor() {
    inject(FlowFacade)
      .onAction$(this.step, FlowAction.MAIN)
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.facade.next(this.step));
  }
}
