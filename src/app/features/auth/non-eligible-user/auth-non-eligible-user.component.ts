import { ChangeDetectionStrategy, Component, DestroyRef, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/** Tells participants whose employer has not opened the app to them where else they find their shares. */
@Component({
  selector: 'tlm-auth-non-eligible-user',
  imports: [ButtonComponent, FlowStepComponent, InnerHTMLDirective, LoadableDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ 'login.title.NonEligibleUser' | translate }}</h1>
      <p class="P1">{{ 'login.text.NonEligibleUserAppNotActivated' | translate }}</p>
      <p class="P1">{{ 'login.text.NonEligibleUserFurtherSteps' | translate }}</p>
      <div class="P1" [tlmInnerHTML]="'login.text.NonEligibleUserAlternative' | translate"></div>
    </ng-template>
    <ng-template #body>
      <tlm-button kind="manager" tlmLoadable name="return-to-login" (tlmClick)="goToLogin()">{{
        'login.button.NonEligibleUserReturnToLogin' | translate
      }}</tlm-button>
    </ng-template>
  `,
})
export class AuthNonEligibleUserComponent {
  protected readonly step = AuthStep.NON_ELIGIBLE_USER;
  private readonly authFacade = inject(AuthFacade);

  constructor() {
    const destroyed$ = new Subject<void>();
    inject(DestroyRef).onDestroy(() => destroyed$.next());
    inject(LoadingService).loadWhile({
      while: this.authFacade.isLoading$,
      until: destroyed$,
      target: 'return-to-login',
    });
  }

  protected goToLogin(): void {
    this.authFacade.doLogout();
  }
}
