import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  signal,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { delay, map, tap } from 'rxjs';
import { MessageSeverity } from '@app/base/enums';
import { ButtonState } from '@app/base/enums/button';
import { blurActiveElement } from '@app/base/helpers';
import { confirmationTime } from '@app/interaction/lasting-changes/changes-under-way';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { OwnModalPage } from '@app/interaction/modal/own-modal-page';
import { CHANGE_PASSWORD_FORM } from '@app/store/change-password/change-password.state';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { isFormValid } from '@app/shared/forms/model';
import { PasswordMatchComponent } from '@app/shared/forms/password/password-match.component';
import { PasswordRulesComponent } from '@app/shared/forms/password/password-rules.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { PageBannerComponent } from '@app/shared/page/messages/page-banner.component';
import { ChangePasswordFacade } from './change-password.facade';

/** Changes the password of a participant who is logged in. */
@Component({
  selector: 'tlm-change-password',
  imports: [
    BannerContainerComponent,
    ButtonComponent,
    IconComponent,
    InlineFieldErrorComponent,
    InputComponent,
    LoadableDirective,
    ModalPageComponent,
    PageBannerComponent,
    PasswordMatchComponent,
    PasswordRulesComponent,
    ReactiveFormsModule,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './change-password.component.html',
  styles: `
    tlm-input {
      display: block;
      margin-block-start: 16px;
    }
    .done {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: 8px;
      min-height: 64px;
      color: var(--success);
    }
  `,
})
export class ChangePasswordComponent {
  protected readonly formPath = CHANGE_PASSWORD_FORM;
  protected readonly buttonName = 'main-button';
  protected readonly fields = [
    { name: 'oldPassword', label: 'personalData.label.OldPassword', autocomplete: 'current-password' },
    { name: 'newPassword', label: 'personalData.label.NewPassword', autocomplete: 'new-password' },
    { name: 'confirmPassword', label: 'personalData.label.ConfirmPassword', autocomplete: 'new-password' },
  ];
  protected readonly biometricWarning = {
    type: MessageSeverity.INFO,
    text: 'personalData.info.PasswordResetBiometricWarning',
  };

  private readonly facade = inject(ChangePasswordFacade);
  private readonly loadingService = inject(LoadingService);
  private readonly ownPage = inject(OwnModalPage);

  protected readonly form = this.facade.form;
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly keyboardIsOpen = toSignal(this.facade.keyboardIsOpen$);
  protected readonly isSending = this.facade.isSending;
  protected readonly isChanged = signal(false);
  /** The one field whose text can be read. */
  protected readonly shownField = signal<string | null>(null);
  private readonly isComplete = toSignal(
    this.form.valueChanges.pipe(
      map(({ confirmPassword }) => !this.form.errors && !!confirmPassword && this.form.controls.newPassword.valid),
    ),
  );
  protected readonly buttonState = computed(() => (this.isComplete() ? ButtonState.ENABLED : ButtonState.DISABLED));

  constructor() {
    // The form outlives the page, and no password has to.
    inject(DestroyRef).onDestroy(() => this.facade.resetForm());
    this.facade.successOfChangePassword$
      .pipe(
        tap(() => this.isChanged.set(true)),
        delay(confirmationTime),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.ownPage.close());
    effect((onCleanup) => {
      if (this.isSending()) {
        onCleanup(untracked(() => this.loadingService.beginWork(this.buttonName)));
      }
    });
  }

  ionViewWillEnter(): void {
    this.facade.resetForm();
  }

  protected toggleText(name: string): void {
    this.shownField.update((shown) => (shown === name ? null : name));
  }

  protected submitForm(): void {
    blurActiveElement();
    this.facade.updateValidation();
    if (isFormValid(this.form) && !this.loadingService.isLoading && !this.isChanged()) {
      this.facade.submitForm(this.buttonName);
    }
  }
}
