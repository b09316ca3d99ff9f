import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/** Ends the login of an app that is too old for the platform. */
@Component({
  selector: 'tlm-auth-forced-upgrade',
  imports: [ButtonComponent, FlowStepComponent, InnerHTMLDirective, LoadableDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <img class="picture" src="assets/icons/update-app.svg" alt="" />
      <h1 class="T2" [tlmInnerHTML]="'login.title.AppOutdated' | translate"></h1>
      <div class="P1" [tlmInnerHTML]="'login.text.UpdateTheAppNow' | translate"></div>
    </ng-template>
    <ng-template #body>
      <tlm-button kind="boss" tlmLoadable name="go-to-store" (tlmClick)="goToStore()">{{
        'login.button.UpdateApp' | translate
      }}</tlm-button>
    </ng-template>
  `,
})
export class AuthForcedUpgradeComponent {
  protected readonly step = AuthStep.FORCED_UPGRADE;
  private readonly authFacade = inject(AuthFacade);

  protected goToStore(): void {
    this.authFacade.upgradeApp();
  }
}
