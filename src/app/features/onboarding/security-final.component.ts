import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { OnboardingFacade } from '@app/store/onboarding/onboarding.facade';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/** Confirms that codes can be sent to the participant's phone. */
@Component({
  selector: 'tlm-onboarding-security-final',
  imports: [FlowStepComponent, IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" (tlmMain)="facade.next(step)" />
    <ng-template #header>
      <tlm-icon class="picture" name="assets/icons/shield-icon.svg" />
      <h1 class="T2">{{ 'onboarding.text.SecurityFinal' | translate }}</h1>
      <p class="P1 text">{{ 'onboarding.text.SecurityFinalInstruction' | translate }}</p>
    </ng-template>
  `,
  styleUrl: './onboarding-step.css',
})
export class OnboardingSecurityFinalComponent {
  protected readonly facade = inject(OnboardingFacade);
  protected readonly step = OnboardingStep.SECURITY_FINAL;
}
