/*
 * Sends a login request to the authenticator app as soon as the page has rendered, and asks for
 * the outcome when the participant comes back to this app. Coming back counts only if this step is
 * still the current one and the stored status says that the request was dispatched. The check runs
 * under a loading state that ends on navigation, on a failure of the check, or by hand when the
 * answer leads nowhere else. The help button offers other ways in, of which login by phone is
 * handled here.
 */
import { afterNextRender, ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { filter, skip } from 'rxjs';
import { AppActiveState } from '@app/server/session/application.actions';
import { LoginStatus } from '@app/server/actions/auth.actions';
import { AuthAppStatus } from '@app/server/auth-app/auth-app-status';
import { FlowExit, FlowNavigateForward } from '@app/interaction/flow/flow.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { AccessAppVerifyAccessAppAuthenticationStatus } from '@app/store/auth/access-app/access-app.actions';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { AuthErrorActions } from '@app/store/auth/login/auth-error-alert';
import { TriedEverythingOption } from '@app/store/auth/login/tried-everything-options';
import { TalvorAccessMode } from '@app/store/two-fa/two-fa.types';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { TalvorAccessComponent } from '@app/shared/two-fa/talvor-access.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { AuthStartFromBeginComponent } from '../start-from-begin/auth-start-from-begin.component';
import { logOutAfter } from '../step-alerts';
import { TroubleWithLogin } from '../trouble-with-login';
import { AccessAppFacade } from './access-app.facade';

/**
 * The header shows WARNING_BANNER in the INSTALLATION_INFO mode and TALVOR_ACCESS in every other
 * mode.
 */
const icons = {
  WARNING_BANNER: 'assets/icons/warning-banner-icon.svg',
  TALVOR_ACCESS: 'assets/icons/branding-talvor-access-icon.svg',
};

/** Has the login confirmed in the authenticator app. */
@Component({
  selector: 'tlm-auth-access-app',
  imports: [
    AuthStartFromBeginComponent,
    ButtonComponent,
    FlowStepComponent,
    IconComponent,
    TalvorAccessComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" [footerTemplate]="footer" />
    <ng-template #header>
      <tlm-icon [name]="view.accessAppMode === modes.INSTALLATION_INFO ? icons.WARNING_BANNER : icons.TALVOR_ACCESS" />
      <h1 class="visually-hidden">{{ 'login.title.LogInToTalvorPlus' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      <tlm-talvor-access
        [talvorAccessMode]="view.accessAppMode"
        [deviceBindingsList]="view.formattedDispatchTargets"
        [currentDispatchTarget]="view.selectedDispatchTarget"
        (tlmAccessClick)="facade.processAccessAppAtLogin()"
        (tlmSelectDeviceClick)="facade.processAccessAppAtLogin($event)"
      />
      <tlm-button class="help" kind="worker" size="small" (tlmClick)="help(view.troubleWithLoginOptions)">{{
        'login.label.TroubleWithLogin' | translate
      }}</tlm-button>
    </ng-template>
    <ng-template #footer><tlm-auth-start-from-begin /></ng-template>
  `,
  styles: `
    tlm-icon {
      display: block;
      --icon-size: 56px;
      margin-block: 16px;
    }
  `,
})
export class AuthAccessAppComponent {
  protected readonly step = AuthStep.ACCESS_APP;
  /**
   * The template can reach only members of the class, so the constant and the enum are exposed as
   * fields.
   */
  protected readonly icons = icons;
  protected readonly modes = TalvorAccessMode;

  protected readonly facade = inject(AccessAppFacade);
  private readonly authFacade = inject(AuthFacade);
  private readonly loadingService = inject(LoadingService);
  private readonly troubleWithLogin = inject(TroubleWithLogin);

  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });

  constructor() {
    // Runs once, after the next render, so the first request goes out without a click. Later
    // requests come from the events of the access component, with a device if one was selected
    // there.
    afterNextRender(() => this.facade.processAccessAppAtLogin());
    // The selection emits the present state at once, and skip(1) drops it, since being in the
    // foreground at the start is not a return. If the states are foreground, something else,
    // foreground, the first is skipped, the second fails the filter and only the third can lead to
    // a check. takeUntilDestroyed takes no argument here and so needs the injection context of the
    // constructor.
    this.facade.appState$
      .pipe(
        skip(1),
        filter((state) => state === AppActiveState.FOREGROUND && this.isWaiting()),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.askForOutcome());
    // The alert stream is shared by the login pages, so the step is passed along with the two
    // answers that matter here.
    logOutAfter(this.step, this.facade.lastAlert$, [
      AuthErrorActions.ACCOUNT_LOCKED,
      AuthErrorActions.NOT_AUTHENTICATED,
    ]);
  }

  /**
   * Ionic calls this each time the page has finished entering, also when an existing page is shown
   * again, which a constructor would miss.
   */
  ionViewDidEnter(): void {
    this.authFacade.enterStep(this.step, LoginStatus.ACCESS_APP_AUTHENTICATION_REQUIRED);
  }

  protected async help(options: readonly LookupListItem[]): Promise<void> {
    // The dialog is awaited, and any answer other than LOGIN_USING_PHONE ends here without a
    // further step.
    if ((await this.troubleWithLogin.help(options)) === TriedEverythingOption.LOGIN_USING_PHONE) {
      this.facade.loginUsingPhone();
    }
  }

  /** Only a request that was handed to the authenticator app can have been answered there. */
  private isWaiting(): boolean {
    // Ionic can keep a page alive while another is in front, so the step is compared first. A null
    // status, or one other than DISPATCHED, gives false, and a return to the foreground then sends
    // nothing.
    return (
      this.authFacade.currentStepName === this.step &&
      this.facade.getAccessAppAuthenticationStatus() === AuthAppStatus.DISPATCHED
    );
  }

  private askForOutcome(): void {
    // Loading starts before the check is dispatched, so a navigation or a failure that follows at
    // once still finds a loading state to end.
    this.loadingService.startLoading({
      untilAny: [FlowNavigateForward, FlowExit],
      untilAnyFails: [AccessAppVerifyAccessAppAuthenticationStatus],
    });
    // The callback runs only when the check succeeds; a failed one is left to untilAnyFails. If
    // the answer leads to another step, loading stays on until the flow navigates or exits, so the
    // page cannot be used in between.
    this.facade.verifyAccessAppAuthenticationStatus().subscribe(() => {
      // An approved login that still asks for something else opens no page, and the participant must be able to go on.
      if (!this.authFacade.leadsAwayFrom(this.step)) {
        this.loadingService.stopLoading();
      }
    });
  }
}
