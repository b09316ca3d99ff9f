import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { OnboardingFacade } from '@app/store/onboarding/onboarding.facade';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/** Confirms that the authenticator app knows this phone. */
@Component({
  selector: 'tlm-security-app-final',
  imports: [ButtonComponent, FlowStepComponent, IconComponent, InnerHTMLDirective, LoadableDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" [footerTemplate]="footer" />
    <ng-template #header>
      <tlm-icon class="picture" name="assets/icons/shield-icon.svg" />
      <h1 class="T2" [tlmInnerHTML]="'onboarding.title.AccessAppActivated' | translate"></h1>
      <p class="P1 text" [tlmInnerHTML]="'onboarding.text.AccessAppActivated' | translate"></p>
    </ng-template>
    <ng-template #footer>
      <tlm-button kind="boss" tlmLoadable name="continue" (tlmClick)="facade.next(step)">{{
        'onboarding.button.Continue' | translate
      }}</tlm-button>
    </ng-template>
  `,
  styleUrl: './onboarding-step.css',
})
export class SecurityAppFinalComponent {
  protected readonly step = OnboardingStep.SECURITY_APP_FINAL;
  protected readonly facade = inject(OnboardingFacade);
}
