import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { SecurityIntroComponent } from './security-intro.component';
import { SecuritySetupFacade } from './security-setup.facade';

@Component({
  selector: 'tlm-security-phone-intro',
  imports: [SecurityIntroComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-security-intro
      title="onboarding.title.TwoFactorSecurityPhoneIntro"
      [step]="step"
      [texts]="['onboarding.text.TwoFactorSecurityPhoneIntro']"
      (tlmSkip)="facade.skipSecurityActivation()"
    />
  `,
})
export class SecurityPhoneIntroComponent {
  protected readonly step = OnboardingStep.SECURITY_PHONE_INTRO;
  protected readonly facade = inject(SecuritySetupFacade);
}
