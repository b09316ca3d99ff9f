import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { filter, type Subscription } from 'rxjs';
import { AddMinutes, AddSeconds, Globalization, ToLongDateTimeString } from '@app/base/formatting';
import { AppActiveState } from '@app/server/session/application.actions';
import { ToastService } from '@app/interaction/toast/toast.service';
import { BrandingFacade } from '../branding/branding.facade';
import { DowntimeFacade } from './downtime.facade';
import { waitUntil } from './wait-until';

/** Minutes. */
export const ONGOING_DOWNTIME_WARNING_TOAST_TIME = -10;
/** Seconds. */
export const ONGOING_DOWNTIME_ALERT_TIME = -5;
export const DOWNTIME_HEADER_KEY = 'global.text.MaintenanceStart';
export const DOWNTIME_MESSAGE_KEY = 'global.text.AboutToLogout';
export const DOWNTIME_TITLE_KEY = 'global.text.DownTimeTitle';
export const DOWNTIME_SUMMARY_KEY = 'global.text.DownTimeSummary';
export const DOWNTIME_INFO_KEY = 'global.text.DownTimeInfo';
export const DOWNTIME_BUTTON_KEY = 'global.text.DownTimeButton';
export const ACTION_NAME = 'downtime-logout';

/** Lets the page settle before a warning lies over it. */
const settlingTime = 1000;

/** Warns a logged-in participant of a maintenance window and logs out before it begins. */
@Injectable({ providedIn: 'root' })
export class DowntimeService {
  private readonly downtimeFacade = inject(DowntimeFacade);
  private readonly brandingFacade = inject(BrandingFacade);
  private readonly toastService = inject(ToastService);
  private readonly translateService = inject(TranslateService);
  private warningTimer?: Subscription;
  private alertTimer?: Subscription;

  setup(): void {
    const { downtimeCriticalMessage$, downtime$, applicationState$ } = this.downtimeFacade;
    this.brandingFacade.getLoadingState$.subscribe((isLoaded) => (isLoaded ? this.armTimers() : this.cancelTimers()));
    downtimeCriticalMessage$.subscribe((message) => this.downtimeFacade.updateUpcomingDowntime(message));
    downtime$.pipe(filter((validFrom) => !!validFrom)).subscribe(() => this.armTimers());
    applicationState$
      .pipe(filter(({ appActiveState }) => appActiveState === AppActiveState.FOREGROUND))
      .subscribe(() => this.armTimers());
  }

  private armTimers(): void {
    const start = this.downtimeFacade.getDowntime();
    if (!start || !this.downtimeFacade.isUserLoggedIn()) {
      return;
    }
    this.cancelTimers();
    const warningTime = Math.max(Date.now(), AddMinutes(start, ONGOING_DOWNTIME_WARNING_TOAST_TIME).getTime());
    this.warningTimer = waitUntil(warningTime + settlingTime).subscribe(() => this.showWarning(start));
    const alertTime = AddSeconds(start, ONGOING_DOWNTIME_ALERT_TIME).getTime();
    this.alertTimer = waitUntil(alertTime).subscribe(() => void this.showLogoutAlert());
  }

  private cancelTimers(): void {
    this.warningTimer?.unsubscribe();
    this.alertTimer?.unsubscribe();
  }

  private showWarning(start: Date): void {
    if (this.downtimeFacade.getDowntimeWarningToastState()) {
      return;
    }
    this.downtimeFacade.updateDownTimeWarningToastState(true);
    const minutesLeft = Math.ceil((start.getTime() - Date.now()) / 60_000);
    const shownMinutes = Math.min(Math.max(0, minutesLeft), -ONGOING_DOWNTIME_WARNING_TOAST_TIME);
    void this.toastService.presentToast({
      header: this.translate(DOWNTIME_HEADER_KEY, shownMinutes),
      message: DOWNTIME_MESSAGE_KEY,
      icon: 'alert-circle',
      iconCategory: 'warning',
      position: 'top',
      inverted: false,
      tabBarVisible: true,
      dismissible: true,
    });
  }

  private async showLogoutAlert(): Promise<void> {
    if (!this.downtimeFacade.isUserLoggedIn() || this.downtimeFacade.getDowntimeLogoutToastState()) {
      return;
    }
    this.downtimeFacade.updateDownTimeLogoutToastState(true);
    const end = ToLongDateTimeString(this.downtimeFacade.getDowntimeEnd(), Globalization.formattingLocale);
    const answer = await this.downtimeFacade.showAlert(
      DOWNTIME_TITLE_KEY,
      this.translate(DOWNTIME_SUMMARY_KEY, end),
      DOWNTIME_INFO_KEY,
      DOWNTIME_BUTTON_KEY,
      ACTION_NAME,
    );
    if (answer === ACTION_NAME) {
      this.downtimeFacade.endSession();
    }
  }

  private translate(key: string, argument: unknown): string {
    return this.translateService.instant(key, { args: [argument] }) as string;
  }
}
