import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormGroup } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { MessageSeverity } from '@app/base/enums';
import { LoginStatus } from '@app/server/actions/auth.actions';
import { TwoFaChannel, TwoFaSource } from '@app/server/actions/two-fa.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { AuthErrorActions } from '@app/store/auth/login/auth-error-alert';
import { LogoutAlertAction } from '@app/store/auth/logout.service';
import { SecurityCodeFacade } from '@app/store/two-fa/security-code.facade';
import { TwoFaAlertAction } from '@app/store/two-fa/two-fa.types';
import { FieldFormControl } from '@app/shared/forms/model';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { PageBannerComponent } from '@app/shared/page/messages/page-banner.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { SecurityCodeInputComponent } from '@app/shared/two-fa/security-code-input.component';
import { SecurityCodeMessagesComponent } from '@app/shared/two-fa/security-code-messages.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { AuthStartFromBeginComponent } from '../start-from-begin/auth-start-from-begin.component';
import { followAnswers } from '../step-alerts';
import { TroubleWithLogin } from '../trouble-with-login';

const retryActions: readonly string[] = [
  TwoFaAlertAction.REQUEST_NEW_CODE,
  TwoFaAlertAction.DISMISS,
  TwoFaAlertAction.USE_DIFFERENT_CODE,
];
const exitActions: readonly string[] = [
  LogoutAlertAction.WITHOUT_CONFIRMATION,
  AuthErrorActions.NOT_AUTHENTICATED,
  AuthErrorActions.RELOAD_APP,
  AuthErrorActions.ACCOUNT_LOCKED,
];

/** Takes the code that the login server sends to the security phone. */
@Component({
  selector: 'app-security-code',
  imports: [
    AddSuffixPipe,
    AuthStartFromBeginComponent,
    BannerContainerComponent,
    ButtonComponent,
    FlowStepComponent,
    PageBannerComponent,
    SecurityCodeInputComponent,
    SecurityCodeMessagesComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" [footerTemplate]="footer" />
    <ng-template #header>
      <h1 class="T2">
        {{ 'onboarding.text.SecurityCode' | addSuffix: channel() | translate: { args: [phoneNumber()] } }}
      </h1>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container [formGroup]="form" [category]="channel()" />
      @let view = viewState();
      <tlm-security-code-input
        [currentChannel]="channel()"
        [form]="form"
        [source]="source"
        (tlmVerifyCode)="facade.verifyTwoFaCode($event, source)"
        (tlmRequestCode)="facade.requestTwoFaCode()"
      />
      <tlm-security-code-messages
        [nextChannel]="view.nextChannelLoginFlow"
        [isBlockedRequestCodeAction]="view.isBlockedRequestCodeAction"
        [isTwoFaMandatory]="true"
      />
      <tlm-button
        class="help"
        kind="worker"
        size="small"
        (tlmClick)="troubleWithLogin.help(view.troubleWithLoginOptions)"
        >{{ 'login.label.TroubleWithLogin' | translate }}</tlm-button
      >
      @if (view.showAccessAppInstallationPrompt && isBannerOpen()) {
        <tlm-page-banner [message]="installationPrompt" [showTitle]="false" (tlmClose)="isBannerOpen.set(false)" />
      }
    </ng-template>
    <ng-template #footer><tlm-auth-start-from-begin /></ng-template>
  `,
})
export class SecurityCodeComponent {
  protected readonly step = AuthStep.SECURITY_CODE;
  protected readonly source = TwoFaSource.AUTH;
  protected readonly installationPrompt = {
    type: MessageSeverity.INFO,
    text: 'twoStepVerification.text.TalvorAccessInstallationPrompt',
  };
  protected readonly form = new FormGroup({ codeInput: new FieldFormControl<string>('', 'tlcode') });
  protected readonly isBannerOpen = signal(true);

  protected readonly facade = inject(SecurityCodeFacade);
  protected readonly troubleWithLogin = inject(TroubleWithLogin);
  private readonly authFacade = inject(AuthFacade);
  private readonly codeInput = viewChild(SecurityCodeInputComponent);

  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly channel = toSignal(this.facade.activeSecurityChannel$, { initialValue: TwoFaChannel.SMS });
  private readonly phoneOfLogin = toSignal(this.authFacade.getPhoneNumber$, { initialValue: '' });
  protected readonly phoneNumber = computed(() => {
    const { prefix, formattedNumber } = this.viewState().formattedPhoneNumber ?? {};
    return prefix && formattedNumber ? `(${prefix}) ${formattedNumber}` : this.phoneOfLogin();
  });

  constructor() {
    this.facade.source = this.source;
    const destroyed$ = new Subject<void>();
    inject(DestroyRef).onDestroy(() => destroyed$.next());
    inject(LoadingService).loadWhile({ while: this.facade.isValidatingCodeAuth$, until: destroyed$ });
    followAnswers(this.step, this.facade.lastAlert$, (action) => {
      if (retryActions.includes(action)) {
        this.codeInput()?.clearAndFocusField();
      } else if (exitActions.includes(action)) {
        this.facade.logOut();
      } else {
        this.codeInput()?.startAgainAfterAlert();
      }
    });
    this.facade.successOfSaveTwoFaSettings$.pipe(takeUntilDestroyed()).subscribe(() => void this.authFacade.authNext());
  }

  ionViewDidEnter(): void {
    this.authFacade.enterStep(this.step, LoginStatus.TWO_FACTOR_AUTHENTICATION_REQUIRED);
  }
}
