import { ChangeDetectionStrategy, Component, computed, inject, signal, viewChildren, type OnInit } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { delay, filter, firstValueFrom, skip } from 'rxjs';
import { blurActiveElement } from '@app/base/helpers';
import { BuildConfig } from '@app/base/settings/build-config';
import { RELOADED_APP_FROM_TIMEOUT } from '@app/server/session/application.actions';
import { BiometricStatus, LoginStatus } from '@app/server/actions/auth.actions';
import { AppService } from '@app/server/session/app.service';
import { BiometricAlertAction } from '@app/device/biometric/biometric.types';
import { FlowExit, FlowNavigateForward } from '@app/interaction/flow/flow.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { ModalService } from '@app/interaction/modal/modal.service';
import { AuthDoLogin } from '@app/store/auth/auth.actions';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { BiometricFacade } from '@app/store/auth/biometrics/biometric.facade';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { LoginMode, PASSWORD_FORM } from '@app/store/auth/login-state.types';
import { AuthErrorActions } from '@app/store/auth/login/auth-error-alert';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { InputUtilIcon } from '@app/shared/forms/input/input-type';
import { FieldFormControl, isFormValid } from '@app/shared/forms/model';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { RoundButtonComponent } from '@app/shared/page/button/round-button.component';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { MarkComponent } from '../mark.component';
import { BiometricLogin } from './biometric-login';

/** Lets the sheet close before the prompt opens over the page. */
const timeAfterChoice = 500;

/** Where the participant logs in, with the password or by face or finger. */
@Component({
  selector: 'tlm-auth-password',
  imports: [
    ButtonComponent,
    FlowStepComponent,
    IconComponent,
    InlineFieldErrorComponent,
    InputComponent,
    LoadableDirective,
    MarkComponent,
    ReactiveFormsModule,
    RoundButtonComponent,
    StoreFormDirective,
    TranslatePipe,
  ],
  providers: [BiometricLogin],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './auth-password.component.html',
  styleUrl: './auth-password.component.css',
})
export class AuthPasswordComponent implements OnInit {
  protected readonly step = AuthStep.PASSWORD;
  protected readonly formPath = PASSWORD_FORM;
  protected readonly loginButtonName = 'login-button';
  protected readonly eye = InputUtilIcon.EYE;
  protected readonly isAdminView = BuildConfig.isAdminView;
  protected readonly form = new FormGroup(
    {
      username: new FieldFormControl<string>('', 'username', 'login.label.UserID'),
      password: new FieldFormControl<string>('', 'password', 'login.label.Password', {
        validators: BuildConfig.isAdminView ? null : Validators.required,
        updateOn: 'blur',
      }),
    },
    { updateOn: 'blur' },
  );

  private readonly authFacade = inject(AuthFacade);
  private readonly biometricFacade = inject(BiometricFacade);
  private readonly biometricLogin = inject(BiometricLogin);
  private readonly loadingService = inject(LoadingService);
  private readonly modalService = inject(ModalService);
  private readonly appService = inject(AppService);
  private readonly inputs = viewChildren(InputComponent);

  private readonly hasStoredAccounts = signal(false);
  private readonly loginMode = toSignal(this.authFacade.loginMode$);
  /** From an account that is remembered no longer, no other way leads to the user id. */
  protected readonly canSwitchUser = computed(
    () => this.hasStoredAccounts() || this.loginMode() === LoginMode.SAVED_USER,
  );
  protected readonly passwordIcon = signal<InputUtilIcon>(InputUtilIcon.EYE);
  protected readonly biometricIcon = this.biometricLogin.icon;
  protected readonly showBiometric = this.biometricLogin.isOffered;

  constructor() {
    this.authFacade.shownUserId$
      .pipe(takeUntilDestroyed())
      .subscribe((userId) => this.form.controls.username.setValue(userId));
    this.authFacade.getBackgroundTime$
      .pipe(
        filter((hours) => !!hours && this.authFacade.currentStepName === this.step),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.authFacade.reloadApp(true));
    this.followChosenAccount();
    this.followAlerts();
    this.biometricFacade.successOfLoadBiometricUser$.pipe(takeUntilDestroyed()).subscribe(() => this.logIn());
  }

  ngOnInit(): void {
    if (this.isAdminView) {
      this.startLoading();
      this.authFacade.loginAdmin();
    }
  }

  ionViewWillEnter(): void {
    this.hasStoredAccounts.set(this.authFacade.hasUserStoredAccounts());
    void this.biometricLogin.takeOnceAutoBiometricLogin();
    this.authFacade.enterStep(this.step, LoginStatus.PASSWORD_REQUIRED);
  }

  protected submitForm(): void {
    blurActiveElement();
    // The keyboard can send the form while the button waits for the first answer.
    if (isFormValid(this.form) && !this.loadingService.isLoading) {
      this.logIn();
    }
    this.authFacade.updateValidation(this.formPath);
  }

  protected onForgotPassword(): void {
    this.authFacade.triggerForgotPassword();
  }

  protected switchUserModal(): void {
    // The keyboard reaches this button while a login runs, whose session belongs to the account that began it.
    if (!this.loadingService.isLoading) {
      void this.modalService.openModalPage({ page: 'SwitchUser', mode: 'card' });
    }
  }

  protected toggleIcon(): void {
    this.passwordIcon.update((icon) => (icon === InputUtilIcon.EYE ? InputUtilIcon.EYE_OFF : InputUtilIcon.EYE));
  }

  protected async loadBiometricSecretFromIcon(): Promise<void> {
    this.resetPasswordField();
    this.biometricFacade.verifyAndLoadBiometricSecret(await firstValueFrom(this.authFacade.getSelectUserId$));
  }

  private resetPasswordField(): void {
    this.form.controls.password.reset('');
    this.form.controls.password.updateValueAndValidity();
  }

  private logIn(): void {
    this.startLoading();
    this.authFacade.loginWithUserIdAndPassword().subscribe(() => {
      // An answer that asks for nothing new opens no page, and the participant must be able to go on.
      if (!this.authFacade.leadsAwayFrom(this.step)) {
        this.loadingService.stopLoading();
      }
    });
  }

  private startLoading(): void {
    this.loadingService.startLoading({
      target: this.loginButtonName,
      untilAny: [FlowNavigateForward, FlowExit],
      untilAnyFails: [AuthDoLogin],
    });
  }

  private followChosenAccount(): void {
    this.authFacade.successOfBeginAddAccount$
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.authFacade.restartAuthFlow());
    this.authFacade.successOfSetUserIdAndEnvironment$
      .pipe(
        filter(() => this.authFacade.currentStepName === this.step),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.appService.resetAppReloadSource());
    this.authFacade.successOfSetUserIdAndEnvironment$
      .pipe(
        filter(() => this.authFacade.currentStepName === this.step),
        delay(timeAfterChoice),
        filter(() => this.authFacade.currentStepName === this.step),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.biometricLogin.takeOnceAutoBiometricLogin(true));
  }

  /** What was answered before this page was made concerns another account, unless it is the notice of the timeout. */
  private followAlerts(): void {
    const answered$ = this.biometricFacade.lastAlert$.pipe(takeUntilDestroyed());
    answered$
      .pipe(filter(({ isShowing, action }) => !isShowing && action === RELOADED_APP_FROM_TIMEOUT))
      .subscribe(() => void this.biometricLogin.takeOnceAutoBiometricLogin(true));
    answered$
      .pipe(
        skip(1),
        filter(({ isShowing }) => !isShowing),
      )
      .subscribe(({ action }) => {
        if (action === BiometricAlertAction.CANCEL) {
          this.forgetBiometricLogin();
        } else if (action === AuthErrorActions.BIOMETRIC_DISABLED) {
          this.forgetBiometricLogin(BiometricStatus.RENEW);
        }
      });
  }

  private forgetBiometricLogin(status?: BiometricStatus): void {
    this.biometricFacade.resetBiometricAccess(status);
    void this.inputs()
      .find((input) => input.name() === 'password')
      ?.setFocus();
  }
}
