import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { ReturnToLoginFacade } from '@app/store/auth/return-to-login.facade';

/** Stands for a way of logging in that this version of the client does not have. */
@Component({
  selector: 'tlm-auth-step-not-available',
  imports: [ButtonComponent, FlowStepComponent, InnerHTMLDirective, TranslatePipe],
  providers: [ReturnToLoginFacade],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ 'login.title.WeAreNotReadyYet' | translate }}</h1>
      <p class="P1">{{ 'global.error.FeatureNotSupported' | translate }}</p>
      <div class="P1" [tlmInnerHTML]="'login.text.NonEligibleUserAlternative' | translate"></div>
    </ng-template>
    <ng-template #body>
      <tlm-button kind="boss" (tlmClick)="returnToLogin()">{{ 'login.button.ReturnToLogin' | translate }}</tlm-button>
    </ng-template>
  `,
})
export class StepNotAvailableComponent {
  protected readonly step = inject(ActivatedRoute).snapshot.url[0].path;
  private readonly returnToLoginFacade = inject(ReturnToLoginFacade);

  protected returnToLogin(): void {
    this.returnToLoginFacade.returnToLogin();
  }
}
