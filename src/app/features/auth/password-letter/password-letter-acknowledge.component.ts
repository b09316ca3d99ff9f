import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { ReturnToLoginFacade } from '@app/store/auth/return-to-login.facade';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/** Says that the letter is on its way, without which nobody can log in now. */
@Component({
  selector: 'tlm-password-letter-acknowledge',
  imports: [ButtonComponent, FlowStepComponent, InnerHTMLDirective, LoadableDirective, TranslatePipe],
  providers: [ReturnToLoginFacade],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" [footerTemplate]="footer" />
    <ng-template #header>
      <h1 class="T2">{{ 'login.title.PasswordRecoveryLetterAcknowledge' | translate }}</h1>
      <div class="P1" [tlmInnerHTML]="'login.text.PasswordRecoveryLetterAcknowledge' | translate"></div>
    </ng-template>
    <ng-template #footer>
      <tlm-button kind="boss" tlmLoadable name="return-to-login" (tlmClick)="returnToLogin()">{{
        'login.button.PasswordRecoveryLetterReturnToLogin' | translate
      }}</tlm-button>
    </ng-template>
  `,
})
export class PasswordLetterAcknowledgeComponent {
  protected readonly step = AuthStep.PASSWORD_LETTER_ACKNOWLEDGE;
  private readonly returnToLoginFacade = inject(ReturnToLoginFacade);

  protected returnToLogin(): void {
    this.returnToLoginFacade.returnToLogin();
  }
}
