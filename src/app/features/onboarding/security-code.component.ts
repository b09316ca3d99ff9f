import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormGroup } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { filter, skip, Subject } from 'rxjs';
import { TwoFaSource } from '@app/server/actions/two-fa.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { Skip2faStatus } from '@app/store/onboarding/onboarding-flow.state';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { OnboardingFacade } from '@app/store/onboarding/onboarding.facade';
import { SecurityCodeFacade } from '@app/store/two-fa/security-code.facade';
import { FieldFormControl } from '@app/shared/forms/model';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { SecurityCodeInputComponent } from '@app/shared/two-fa/security-code-input.component';
import { SecurityCodeMessagesComponent } from '@app/shared/two-fa/security-code-messages.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { SecuritySetupFacade } from './security-setup.facade';

const standardCodeLength = 6;

/** Takes the code that proves the new security phone. */
@Component({
  selector: 'tlm-security-code',
  imports: [
    AddSuffixPipe,
    BannerContainerComponent,
    ButtonComponent,
    FlowStepComponent,
    SecurityCodeInputComponent,
    SecurityCodeMessagesComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step
      [name]="step"
      [headerTemplate]="header"
      [bodyTemplate]="body"
      (tlmTop)="setupFacade.skipSecurityActivation()"
    />
    <ng-template #header>
      @let texts = ('onboarding.text.SecurityCode' | addSuffix: currentChannel() | translate).split('{0}');
      <h1 class="T2">
        {{ texts[0] }}<bdi>{{ phoneString() }}</bdi
        >{{ texts[1] }}
      </h1>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container [formGroup]="form" [category]="currentChannel()" />
      @let view = viewState();
      <tlm-security-code-input
        [form]="form"
        [source]="source"
        [currentChannel]="currentChannel()"
        [codeLength]="view.codeLength || standardCodeLength"
        (tlmVerifyCode)="facade.verifyTwoFaCode($event, source)"
        (tlmRequestCode)="facade.requestTwoFaCode()"
      />
      <tlm-security-code-messages
        [nextChannel]="view.nextChannelOnboardingFlow"
        [isBlockedRequestCodeAction]="view.isBlockedRequestCodeAction"
        [isTwoFaMandatory]="true"
      />
      <tlm-button
        class="back"
        kind="worker"
        size="small"
        icon="chevron-back"
        iconSlot="start"
        (tlmClick)="changeNumber()"
        >{{ 'twoStepVerification.button.SecurityCodeChangeNumber' | translate }}</tlm-button
      >
    </ng-template>
  `,
  styleUrl: './onboarding-step.css',
})
export class OnboardingSecurityCodeComponent {
  protected readonly facade = inject(SecurityCodeFacade);
  protected readonly setupFacade = inject(SecuritySetupFacade);
  private readonly onboardingFacade = inject(OnboardingFacade);

  protected readonly step = OnboardingStep.SECURITY_CODE;
  protected readonly source = TwoFaSource.ONBOARDING;
  protected readonly standardCodeLength = standardCodeLength;
  protected readonly form = new FormGroup({ codeInput: new FieldFormControl('', 'tlcode') });
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly currentChannel = toSignal(this.facade.activeSecurityChannel$, { requireSync: true });
  protected readonly phoneString = computed(() => {
    const number = this.viewState().formattedPhoneNumber;
    return number ? `(${number.prefix}) ${number.formattedNumber}` : '';
  });
  private readonly codeInput = viewChild(SecurityCodeInputComponent);

  constructor() {
    this.facade.source = this.source;
    this.facade.successOfSaveTwoFaSettings$
      .pipe(
        filter(() => this.onboardingFacade.isAt(this.step)),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.facade.set2FaSkipStatus(Skip2faStatus.NONE));
    // A challenge of the saving that was given up must not have further codes sent to the phone it was about.
    this.setupFacade.failureOfSaveSettings$
      .pipe(takeUntilDestroyed())
      .subscribe(() => (this.facade.source = this.source));
    // Whatever the alert was about, the code is only sent again when it is entered again.
    this.facade.lastAlert$
      .pipe(
        skip(1),
        filter(({ isShowing }) => !isShowing && this.onboardingFacade.isAt(this.step)),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.codeInput()?.clearAndFocusField());
    const destroyed$ = new Subject<void>();
    inject(DestroyRef).onDestroy(() => destroyed$.next());
    inject(LoadingService).loadWhile({ while: this.facade.isValidatingCodeOnBoarding$, until: destroyed$ });
  }

  protected changeNumber(): void {
    void this.onboardingFacade.back();
  }
}
