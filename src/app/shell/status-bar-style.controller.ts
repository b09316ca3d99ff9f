import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Actions, ofActionCompleted, ofActionDispatched, Store } from '@ngxs/store';
import { catchError, concatMap, defer, EMPTY, filter, map, merge } from 'rxjs';
import { StatusBarService, StatusBarStyle } from '@app/device/status-bar/status-bar.service';
import { ModalDismiss, ModalQueue } from '@app/interaction/modal/modal.actions';
import { ModalState } from '@app/interaction/modal/modal.state';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { electionOpen } from '@app/store/dynamic-task/dynamic-tasks.selectors';
import { displayInvertedHeader } from '@app/store/flex-forms/flex-forms.token';

/** Keeps the signs of the phone's status bar readable on the page beneath them. */
@Injectable({ providedIn: 'root' })
export class StatusBarStyleController {
  private readonly store = inject(Store);
  private readonly actions = inject(Actions);
  private readonly navigationService = inject(NavigationService);
  private readonly statusBarService = inject(StatusBarService);
  private currentUrl: string[] = [];

  async initializeStatusBar(): Promise<void> {
    const pageShown = this.navigationService.navigationEnd$.pipe(
      map((address) => this.getStatusBarStyle((this.currentUrl = address.split('/')))),
    );
    const lastModalClosed = this.actions.pipe(
      ofActionCompleted(ModalDismiss),
      filter(() => !this.store.selectSnapshot(ModalState.getModalStack).length),
      map(() => this.getStatusBarStyle(this.currentUrl)),
    );
    const fullScreenModalOpened = this.actions.pipe(
      ofActionDispatched(ModalQueue),
      filter(({ payload }) => payload.mode === 'fullscreen'),
      map(() => StatusBarStyle.Light),
    );
    merge(pageShown, lastModalClosed, fullScreenModalOpened)
      .pipe(
        // The service has logged a failure; the next page is styled all the same.
        concatMap((style) => defer(() => this.statusBarService.setStatusBarStyle(style)).pipe(catchError(() => EMPTY))),
      )
      .subscribe();
    if (Capacitor.getPlatform() === 'android') {
      await this.statusBarService.setUpAndroidStatusAndNavBar();
    }
  }

  /** `Light` puts dark signs on a light page, `Dark` light signs on a dark one. */
  getStatusBarStyle(url: string[]): StatusBarStyle {
    return this.isLightPage(url) ? StatusBarStyle.Light : StatusBarStyle.Dark;
  }

  private isLightPage(url: string[]): boolean {
    switch (url[1]) {
      case 'auth':
        return true;
      case 'main':
        return !url.includes('plan-module') || url.includes('plan-documents');
      case 'dynamic-task':
        return !this.store.selectSnapshot(electionOpen);
      case 'flex-forms':
        return this.store.selectSnapshot(displayInvertedHeader);
      default:
        return false;
    }
  }
}
