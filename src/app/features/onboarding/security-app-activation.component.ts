import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { filter } from 'rxjs';
import { AppActiveState } from '@app/server/session/application.actions';
import { AuthAppStatus } from '@app/server/auth-app/auth-app-status';
import { Skip2faStatus } from '@app/store/onboarding/onboarding-flow.state';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { OnboardingFacade } from '@app/store/onboarding/onboarding.facade';
import { SecurityCodeFacade } from '@app/store/two-fa/security-code.facade';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { SecuritySetupFacade } from './security-setup.facade';

/** Has the participant install the authenticator app and bind this phone to it. */
@Component({
  selector: 'tlm-security-app-activation',
  imports: [
    BannerContainerComponent,
    ButtonComponent,
    FlowStepComponent,
    IconComponent,
    InnerHTMLDirective,
    LoadableDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step
      [name]="step"
      [headerTemplate]="header"
      [footerTemplate]="footer"
      (tlmTop)="facade.skipTalvorAccessActivation()"
    />
    <ng-template #header>
      <tlm-banner-container />
      <tlm-icon class="picture" name="assets/icons/shield-icon.svg" />
      <h1 class="T2" [tlmInnerHTML]="'onboarding.title.ActivateAccessApp' | translate"></h1>
      <ol>
        <li class="point">
          <span class="T5">1.</span>
          <div>
            <p class="P1" [tlmInnerHTML]="'onboarding.text.DownloadAccessApp' | translate"></p>
            <tlm-button kind="manager" tlmLoadable name="download" [inverted]="true" (tlmClick)="download()">{{
              'onboarding.button.DownloadAccessApp' | translate
            }}</tlm-button>
          </div>
        </li>
        <li class="point">
          <span class="T5">2.</span>
          <p class="P1" [tlmInnerHTML]="'onboarding.text.ActivateAccessApp' | translate"></p>
        </li>
      </ol>
    </ng-template>
    <ng-template #footer>
      <tlm-button kind="boss" tlmLoadable name="activate" (tlmClick)="activate()">{{
        'onboarding.button.Activate' | translate
      }}</tlm-button>
    </ng-template>
  `,
  styleUrl: './onboarding-step.css',
})
export class SecurityAppActivationComponent {
  protected readonly facade = inject(SecuritySetupFacade);
  private readonly codeFacade = inject(SecurityCodeFacade);
  private readonly onboardingFacade = inject(OnboardingFacade);

  protected readonly step = OnboardingStep.SECURITY_APP_ACTIVATION;

  constructor() {
    this.codeFacade.appState$
      .pipe(
        filter((state) => state === AppActiveState.FOREGROUND),
        filter(() => this.onboardingFacade.isAt(this.step)),
        filter(() => this.facade.getAuthStatus() === AuthAppStatus.DISPATCHED),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.facade.pollTwoFaStatus());
    this.facade.successOfTalvorAccessRegistration$
      .pipe(
        filter(() => this.onboardingFacade.isAt(this.step)),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        this.facade.talvorAccessRegistrationCompleted();
        void this.onboardingFacade.next(this.step);
      });
  }

  protected download(): void {
    this.codeFacade.installAccessApp('download');
  }

  protected activate(): void {
    this.facade.set2FaSkipStatus(Skip2faStatus.NONE, false);
    this.facade.processActivation();
  }
}
