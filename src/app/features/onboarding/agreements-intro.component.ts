import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { OnboardingFacade } from '@app/store/onboarding/onboarding.facade';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/** Says why there are agreements to answer. */
@Component({
  selector: 'tlm-onboarding-agreements-intro',
  imports: [FlowStepComponent, InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" (tlmMain)="facade.next(step)" />
    <ng-template #header>
      <h1 class="T2">{{ 'onboarding.text.AgreementsIntro' | translate }}</h1>
      @for (text of texts; track text) {
        <p class="P1 text" [tlmInnerHTML]="text | translate"></p>
      }
    </ng-template>
  `,
  styleUrl: './onboarding-step.css',
})
export class OnboardingAgreementsIntroComponent {
  protected readonly facade = inject(OnboardingFacade);
  protected readonly step = OnboardingStep.AGREEMENTS_INTRO;
  protected readonly texts = [
    'onboarding.text.AgreementsIntroInstruction1',
    'onboarding.text.AgreementsIntroInstruction2',
    'onboarding.text.AgreementsIntroInstruction3',
  ];
}
