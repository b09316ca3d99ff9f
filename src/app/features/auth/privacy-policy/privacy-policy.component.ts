import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { PrivacyPolicyFacade } from '@app/store/auth/user-location/privacy-policy.facade';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/** Asks for the consent that the law of a region demands before anybody logs in. */
@Component({
  selector: 'tlm-privacy-policy',
  imports: [ButtonComponent, FlowStepComponent, InnerHTMLDirective, LoadableDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [bodyTemplate]="body" [footerTemplate]="footer" />
    <ng-template #body>
      <h1 class="T2">{{ 'login.title.PrivacyPolicyAcceptance' | translate }}</h1>
      <div class="P1" [tlmInnerHTML]="'login.text.PrivacyPolicyAcceptance' | translate"></div>
    </ng-template>
    <ng-template #footer>
      <tlm-button kind="boss" tlmLoadable name="accept" (tlmClick)="onAccept()">{{
        'login.button.Accept' | translate
      }}</tlm-button>
      <tlm-button kind="manager" tlmLoadable name="decline" (tlmClick)="onDecline()">{{
        'login.button.DoNotAccept' | translate
      }}</tlm-button>
    </ng-template>
  `,
})
export class PrivacyPolicyComponent {
  protected readonly step = AuthStep.PRIVACY_POLICY;
  private readonly privacyPolicyFacade = inject(PrivacyPolicyFacade);

  protected onAccept(): void {
    this.privacyPolicyFacade.acceptPrivacyPolicy();
  }

  protected onDecline(): void {
    this.privacyPolicyFacade.declinePrivacyPolicy();
  }
}
