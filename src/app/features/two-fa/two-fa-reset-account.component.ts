import { ChangeDetectionStrategy, Component, computed, effect, ElementRef, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import type { AlertConfig } from '@app/server/actions/alert.actions';
import { injectQuestions } from '@app/interaction/alert/questions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { LogoutService } from '@app/store/auth/logout.service';
import { PasswordLetter2FaChallengeSendPasswordLetter } from '@app/store/auth/password-letter/password-letter.actions';
import { PasswordLetterState } from '@app/store/auth/password-letter/password-letter.state';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { DialogNameDirective } from '@app/shared/modal/dialog-name.directive';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';

const blockAccount = 'TwoFaLetterBlockAccount';
const sendButton = 'send-password-letter';

const passwordLetterAlert: AlertConfig = {
  id: 'sendPasswordLetterAlert',
  headerNlsKey: 'twoStepVerification.title.PasswordLetterAlert',
  subheader: 'twoStepVerification.text.PasswordLetterAlert',
  actions: [
    { action: 'dismiss', textKey: 'global.button.Cancel' },
    { action: blockAccount, textKey: 'twoStepVerification.button.Block', cssClass: 'destructive' },
  ],
};

@Injectable({ providedIn: 'root' })
export class TwoFaResetAccountFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly passwordLetterState$ = this.store.select(PasswordLetterState.getState);

  requestPasswordLetter(): void {
    this.loadingService.dispatch(new PasswordLetter2FaChallengeSendPasswordLetter(), { target: sendButton });
  }
}

/** For a participant who can show by no way who they are: a letter gives new access, and until then the account rests. */
@Component({
  selector: 'tlm-two-fa-reset-account',
  imports: [
    BannerContainerComponent,
    ButtonComponent,
    DialogNameDirective,
    IonContent,
    LoadableDirective,
    ModalPageComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './two-fa-reset-account.component.html',
  styleUrl: './two-fa-reset-account.component.css',
})
export class TwoFaResetAccountComponent {
  protected readonly sendButton = sendButton;
  private readonly facade = inject(TwoFaResetAccountFacade);
  private readonly logoutService = inject(LogoutService);

  private readonly questions = injectQuestions();

  private readonly passwordLetterState = toSignal(this.facade.passwordLetterState$);
  protected readonly showSendPasswordLetterScreen = computed(
    () => !this.passwordLetterState()?.twoFaChallengePasswordSent,
  );

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    effect(() => {
      const modal = host.closest('ion-modal');
      if (modal && !this.showSendPasswordLetterScreen()) {
        // The session is of no more use, so neither a gesture nor a key may lead back into it.
        modal.canDismiss = false;
      }
    });
  }

  protected async openPasswordLetterAlert(): Promise<void> {
    if ((await this.questions.ask(passwordLetterAlert)) === blockAccount) {
      this.facade.requestPasswordLetter();
    }
  }

  protected returnToLogin(): void {
    this.logoutService.logoutWithOutConfirmation();
  }
}
