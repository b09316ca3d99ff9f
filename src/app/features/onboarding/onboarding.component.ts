import { ChangeDetectionStrategy, Component, inject, type OnDestroy } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { Platform } from '@ionic/angular/platform';
import { skip, Subscription } from 'rxjs';
import { FlowComponent } from '@app/shared/wizard/flow.component';
import { LogoutService } from '@app/store/auth/logout.service';
import { ONBOARDING_LOGOUT, OnboardingFacade } from '@app/store/onboarding/onboarding.facade';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';

/** Holds the pages of the onboarding. */
@Component({
  selector: 'tlm-onboarding',
  imports: [FlowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<tlm-flow />',
})
export class OnboardingComponent implements ViewWillEnter, OnDestroy {
  private readonly facade = inject(OnboardingFacade);
  private readonly logoutService = inject(LogoutService);
  private readonly platform = inject(Platform);
  private listeners = new Subscription();

  constructor() {
    this.facade.initOnboardingFlow();
  }

  ionViewWillEnter(): void {
    this.listeners.unsubscribe();
    this.listeners = this.platform.backButton.subscribeWithPriority(1, () => this.askForLogout());
    this.listeners.add(
      this.facade.lastAlert$.pipe(skip(1)).subscribe(({ isShowing, action }) => {
        if (!isShowing && action === ONBOARDING_LOGOUT) {
          this.logoutService.logoutWithOutConfirmation();
        }
      }),
    );
  }

  ngOnDestroy(): void {
    this.listeners.unsubscribe();
  }

  private askForLogout(): void {
    if (this.facade.isAt(OnboardingStep.WELCOME)) {
      this.logoutService.logoutWithConfirmation();
    } else {
      this.facade.queueLogoutAlert();
    }
  }
}
