import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { SecurityIntroComponent } from './security-intro.component';
import { SecuritySetupFacade } from './security-setup.facade';

@Component({
  selector: 'tlm-security-app-intro',
  imports: [SecurityIntroComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-security-intro
      title="onboarding.title.TwoFactorIntro"
      [step]="step"
      [texts]="['onboarding.text.TwoFactorAppIntro', 'onboarding.link.HowDoesItWork']"
      (tlmSkip)="facade.skipTalvorAccessActivation()"
    />
  `,
})
export class SecurityAppIntroComponent {
  protected readonly step = OnboardingStep.SECURITY_APP_INTRO;
  protected readonly facade = inject(SecuritySetupFacade);
}
