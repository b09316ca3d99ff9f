/*
 * Listens to finished navigations and opens a sheet with the tutorials still pending for the page
 * reached. Each address is turned into an offer or null, and the last offer to outlast a short
 * wait is opened. The address of that offer is remembered, because completing tutorials later
 * needs it to tell the state which page is meant. What has been seen is kept by TutorialsState, so
 * initialize first asks it to load the stored statuses.
 */
import { inject, Injectable } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { Store } from '@ngxs/store';
import { debounceTime, filter, map } from 'rxjs';
import { ToTimeless } from '@app/base/formatting';
import { CapabilitiesState } from '@app/server/session/capabilities.state';
import { ModalService } from '@app/interaction/modal/modal.service';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { SymbolicLinksState } from '@app/interaction/symbolic-links/symbolic-links.state';
import { PushNotificationsState } from '../push-notifications/push-notifications.state';
import type { TutorialItem, TutorialTarget } from './tutorial-targets';
import { TutorialsCompleteSingleTutorial, TutorialsLoadTutorialStatuses } from './tutorials.actions';
import { TutorialsState } from './tutorials.state';

/** Lets the participant arrive on a page before its tutorial covers it. */
const offerDelay = 500;
/**
 * Compared with the platform height, limit included: 800 gives a sheet of 75%, 801 one of 66%.
 */
const highestSmallScreen = 800;

/** Offers a page's tutorials when the participant first comes to it. */
@Injectable({ providedIn: 'root' })
export class TutorialService {
  private readonly store = inject(Store);
  private readonly navigationService = inject(NavigationService);
  private readonly modalService = inject(ModalService);
  private readonly platform = inject(Platform);
  private readonly today = ToTimeless(new Date());
  private isStarted = false;
  /** The page whose tutorials were opened last. */
  private tutorialUrl: TutorialTarget['url'] = '';

  initialize(): void {
    // A second subscription would open every sheet twice.
    if (this.isStarted) {
      return;
    }
    this.isStarted = true;
    this.store.dispatch(new TutorialsLoadTutorialStatuses());
    // Null is filtered out before the wait, so a page without tutorials does not cancel an offer
    // that is still waiting; only another offer replaces it.
    this.navigationService.navigationEnd$
      .pipe(
        map((url) => this.offerFor(url)),
        filter((offer) => offer !== null),
        debounceTime(offerDelay),
      )
      .subscribe(({ url, tutorials }) => {
        // Set before the sheet opens, since completeTutorialByIDs sends it along with the ids.
        this.tutorialUrl = url;
        void this.openTutorialModal(tutorials);
      });
  }

  completeTutorialByIDs(ids: string[]): void {
    this.store.dispatch(new TutorialsCompleteSingleTutorial(this.tutorialUrl, ids));
  }

  /** Completes when the sheet is about to close. */
  async openTutorialModal(tutorials: TutorialItem[]): Promise<void> {
    const sheet = await this.modalService.openModalPage({
      page: 'Tutorial',
      mode: 'sheet',
      cssHeight: this.platform.height() <= highestSmallScreen ? '75%' : '66%',
      componentProps: { tutorials },
    });
    await sheet.onWillDismiss();
  }

  /**
   * Any completion status rules a tutorial out, deferred included. An expiry date equal to today
   * has already passed, and every listed capability must be enabled; listing none is no
   * restriction.
   */
  getPendingTutorials(tutorials: TutorialItem[]): TutorialItem[] {
    const isEnabled = this.store.selectSnapshot(CapabilitiesState.isCapabilityEnabled);
    return tutorials.filter(
      ({ completionStatus, expiryDate, displayCapabilities }) =>
        !completionStatus && (!expiryDate || expiryDate > this.today) && (displayCapabilities ?? []).every(isEnabled),
    );
  }

  /** Nothing comes between the participant and the page that a notification or a link leads to. */
  private offerFor(address: string): TutorialTarget | null {
    // The first match wins. A text must equal the address in full, so an added query such as
    // "?from=link" finds nothing.
    const targets = this.store.selectSnapshot(TutorialsState.getTutorialTargets);
    const target = targets.find(({ url }) => (typeof url === 'string' ? url === address : url.test(address)));
    const tutorials = this.getPendingTutorials(target?.tutorials ?? []);
    const isOnTheWay =
      this.store.selectSnapshot(PushNotificationsState.getPushNotificationTask) !== null ||
      this.store.selectSnapshot(SymbolicLinksState.getPendingNavigationCount) > 0;
    // Carries only the pending tutorials but keeps the url of the target, by which the state finds
    // the page again.
    return target && tutorials.length && !isOnTheWay ? { url: target.url, tutorials } : null;
  }
}
