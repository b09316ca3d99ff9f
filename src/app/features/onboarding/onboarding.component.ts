import { ChangeDetectionStrategy, Component, inject, signal, type OnDestroy } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import type { ViewWillEnter } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { Platform } from '@ionic/angular/platform';
import { first, Subscription } from 'rxjs';
import type { AlertConfig } from '@app/server/actions/alert.actions';
import { injectQuestions } from '@app/interaction/alert/questions';
import { LogoutService } from '@app/store/auth/logout.service';
import { OnboardingFacade } from '@app/store/onboarding/onboarding.facade';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { FlowComponent } from '@app/shared/wizard/flow.component';

const LOG_OUT = 'onboarding-logout';

const logoutAlert: AlertConfig = {
  id: 'onboarding-logout-alert',
  headerNlsKey: 'onboarding.title.LogoutConfirmation',
  subheader: 'onboarding.text.LogoutConfirmation',
  actions: [
    { textKey: 'global.button.LogoutButton', action: LOG_OUT, cssClass: 'destructive' },
    { textKey: 'global.button.Cancel', action: 'onboarding-logout-cancel' },
  ],
};

/** Holds the pages of the onboarding. */
@Component({
  selector: 'tlm-onboarding',
  imports: [ContentTemplateComponent, FlowComponent, IonContent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (hasBegun()) {
      <tlm-flow />
    } @else {
      <ion-content class="ion-padding">
        <tlm-content-template [viewState]="preparation()" [skeletonSections]="3" />
      </ion-content>
    }
  `,
})
export class OnboardingComponent implements ViewWillEnter, OnDestroy {
  private readonly facade = inject(OnboardingFacade);
  private readonly logoutService = inject(LogoutService);
  private readonly platform = inject(Platform);
  private readonly questions = injectQuestions();
  private backButton = new Subscription();

  protected readonly preparation = toSignal(this.facade.preparation$, { requireSync: true });
  protected readonly hasBegun = signal(false);

  constructor() {
    this.facade.preparation$
      .pipe(
        first(({ pageLoading, pageLoadingFailed }) => !pageLoading && !pageLoadingFailed),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        this.hasBegun.set(true);
        this.facade.initOnboardingFlow();
      });
  }

  ionViewWillEnter(): void {
    this.backButton.unsubscribe();
    this.backButton = this.platform.backButton.subscribeWithPriority(1, () => this.askForLogout());
  }

  ngOnDestroy(): void {
    this.backButton.unsubscribe();
  }

  private async askForLogout(): Promise<void> {
    if (this.facade.isAt(OnboardingStep.WELCOME)) {
      this.logoutService.logoutWithConfirmation();
    } else if ((await this.questions.ask(logoutAlert)) === LOG_OUT) {
      this.logoutService.logoutWithOutConfirmation();
    }
  }
}
