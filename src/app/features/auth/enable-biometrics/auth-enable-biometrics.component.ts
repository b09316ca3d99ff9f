/*
 * Asks whether to use biometrics for login, as a first offer or as a renewal, and moves on to the
 * language step whichever way the participant decides. The choice goes to the biometric facade
 * first, and only when that emits does loading start and the flow advance. The page waits for two
 * values: without a view state the step is not shown, and without a sensor type its header stays
 * empty.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { FlowExit, FlowNavigateForward } from '@app/interaction/flow/flow.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { BiometricFacade } from '@app/store/auth/biometrics/biometric.facade';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/**
 * The title and subtitle keys are incomplete: the template adds the sensor type to them with
 * addSuffix before they are translated. The keys of the two buttons are translated as they stand.
 */
const firstOffer = {
  title: 'global.title.Enable',
  subtitle: 'global.text.Enable',
  accept: 'global.button.EnableBiometrics',
  decline: 'global.button.DisableBiometrics',
};
/**
 * Has the same four keys as the first offer, because the template reads texts without knowing
 * which set it holds.
 */
const renewal = {
  title: 'global.title.Renew',
  subtitle: 'global.text.Renew',
  accept: 'global.button.RenewBiometrics',
  decline: 'global.button.SkipBiometrics',
};

/** Offers to log in by face or finger from now on. */
@Component({
  selector: 'tlm-auth-enable-biometrics',
  imports: [AddSuffixPipe, ButtonComponent, FlowStepComponent, InnerHTMLDirective, LoadableDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (viewState()) {
      <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" [footerTemplate]="footer" />
    }
    <ng-template #header>
      @if (sensor(); as sensor) {
        <h1 class="T2">{{ texts.title | addSuffix: sensor : '' | translate }}</h1>
        <p class="P1">{{ texts.subtitle | addSuffix: sensor : '' | translate }}</p>
      }
    </ng-template>
    <ng-template #body>
      <tlm-button kind="boss" tlmLoadable name="enable-biometrics" (tlmClick)="decide(true)">{{
        texts.accept | translate
      }}</tlm-button>
      <tlm-button kind="manager" tlmLoadable name="disable-biometrics" (tlmClick)="decide(false)">{{
        texts.decline | translate
      }}</tlm-button>
      <p class="P2">{{ 'global.info.ChangeSettingsLater' | translate }}</p>
    </ng-template>
    <ng-template #footer>
      <div class="P3" [tlmInnerHTML]="'global.info.BiometricsDisclaimer' | translate"></div>
    </ng-template>
  `,
})
export class AuthEnableBiometricsComponent {
  protected readonly step = AuthStep.ENABLE_BIOMETRICS;

  private readonly authFacade = inject(AuthFacade);
  private readonly biometricFacade = inject(BiometricFacade);
  private readonly loadingService = inject(LoadingService);

  /**
   * Chosen once, when the page is created, so the wording does not switch while it is open, even
   * if the decision changes the status.
   */
  protected readonly texts = this.biometricFacade.isBiometricStatusRenew() ? renewal : firstOffer;
  protected readonly viewState = toSignal(this.biometricFacade.viewState$);
  protected readonly sensor = toSignal(this.biometricFacade.getBiometricSensorType());

  /** A prompt that the participant closes leaves the page as it is, to decide again. */
  protected decide(enable: boolean): void {
    // Nothing below runs until the facade has emitted for this choice, and that holds for
    // declining as well as for accepting.
    this.biometricFacade.setBiometricsStatusForUser(enable).subscribe(() => {
      // These strings repeat the button names in the template, so the loading state belongs to the
      // button that was clicked: true gives enable-biometrics, false gives disable-biometrics.
      const target = enable ? 'enable-biometrics' : 'disable-biometrics';
      // Comes before authNext, since the navigation that it starts is what ends the loading.
      this.loadingService.startLoading({ target, untilAny: [FlowNavigateForward, FlowExit] });
      void this.authFacade.authNext(AuthStep.SELECT_LANGUAGE);
    });
  }
}
