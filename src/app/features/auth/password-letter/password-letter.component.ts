import { ChangeDetectionStrategy, Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { LoginStatus } from '@app/server/actions/auth.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { BLOCK_ACCOUNT_ACTION } from '@app/store/auth/password-letter/password-letter.state';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { AuthStartFromBeginComponent } from '../start-from-begin/auth-start-from-begin.component';
import { followAnswers } from '../step-alerts';
import { PasswordLetterFacade } from './password-letter.facade';

/** Orders the letter with a temporary password: as the only way on, or as the last one, which blocks the account. */
@Component({
  selector: 'tlm-password-letter',
  imports: [
    AuthStartFromBeginComponent,
    BannerContainerComponent,
    ButtonComponent,
    FlowStepComponent,
    LoadableDirective,
    TranslatePipe,
  ],
  providers: [PasswordLetterFacade],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" [footerTemplate]="footer" />
    <ng-template #header>
      <tlm-banner-container />
      @if (isOnlyWay) {
        <h1 class="T2">{{ 'login.title.NextStep' | translate }}</h1>
        <p class="P1">{{ 'login.text.TemporaryPasswordLetter' | translate }}</p>
        <p class="P1">{{ 'login.text.TemporaryPasswordLetter1' | translate }}</p>
      } @else {
        <h1 class="T2">{{ 'login.title.PasswordRecoveryLetter' | translate }}</h1>
        <p class="P1">{{ 'login.text.PasswordRecoveryLetter1' | translate }}</p>
        <p class="P1">{{ 'login.text.PasswordRecoveryLetter2' | translate }}</p>
        <p class="P1">
          <strong>{{ 'login.text.PasswordRecoveryLetter3' | translate }}</strong>
        </p>
      }
    </ng-template>
    <ng-template #footer>
      <tlm-button
        tlmLoadable
        [name]="buttonName"
        [kind]="isOnlyWay ? 'boss' : 'manager'"
        [destructive]="!isOnlyWay"
        (tlmClick)="orderLetter()"
        >{{ 'login.button.PasswordRecoverySendPasswordLetter' | translate }}</tlm-button
      >
      @if (isOnlyWay) {
        <tlm-auth-start-from-begin />
      }
    </ng-template>
  `,
})
export class PasswordLetterComponent {
  protected readonly isOnlyWay = inject(ActivatedRoute).snapshot.url[0].path === AuthStep.PASSWORD_LETTER;
  protected readonly step = this.isOnlyWay ? AuthStep.PASSWORD_LETTER : AuthStep.RESET_ACCOUNT;
  protected readonly buttonName = 'send-password-letter';

  private readonly facade = inject(PasswordLetterFacade);
  private readonly authFacade = inject(AuthFacade);

  constructor() {
    const destroyed$ = new Subject<void>();
    inject(DestroyRef).onDestroy(() => destroyed$.next());
    inject(LoadingService).loadWhile({ while: this.facade.isLoading$, until: destroyed$, target: this.buttonName });
    followAnswers(this.step, this.facade.lastAlert$, (action) => {
      if (action === BLOCK_ACCOUNT_ACTION) {
        this.facade.resetAccount();
      }
    });
    this.facade.onSuccessSendPasswordLetter$
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.authFacade.authNext());
  }

  ionViewDidEnter(): void {
    this.authFacade.enterStep(this.step, this.isOnlyWay ? LoginStatus.REQUEST_PASSWORD_LETTER : undefined);
  }

  protected orderLetter(): void {
    if (this.isOnlyWay) {
      this.facade.requestPasswordLetter();
    } else {
      this.facade.confirmRequestPasswordLetter();
    }
  }
}
