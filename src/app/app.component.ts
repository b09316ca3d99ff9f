import { NgComponentOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DOCUMENT,
  inject,
  Injector,
  signal,
  type Type,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { Platform } from '@ionic/angular/platform';
import { AppActiveState } from '@app/server/session/application.actions';
import { ExceptionAlertComponent } from '@app/server/errors/exception-alert.component';
import { ignoreIdleKeys, judgeTaps, shieldWhatComes } from '@app/interaction/taps/tap-shield';
import { followTaps } from '@app/interaction/taps/tap-under-way';
import { hideCoveredPages, keepBannersToPages, revealPagesAfterOverlays } from '@app/interaction/modal/reveal-pages';
import { AppInjector } from '@app/interaction/navigation/app-injector';
import { LoadingContainerComponent } from '@app/shared/page/time/loading-container.component';
import { AppFacade } from './shell/app.facade';
import { AppSetUp } from './shell/app.set-up';
import { BlockedPages } from './shell/blocked-pages';
import { loadDeveloperConsole } from './routes/development-pages';
import { DocumentLanguage } from './shell/document-language';
import { HardwareBackButtonService } from './shell/hardware-back-button.service';
import { OrdinaryLinks } from './shell/ordinary-links';
import { PageLoadingFailures } from './shell/page-loading-failures';
import { PreconditionAlerts } from './shell/precondition-alerts';
import { StepUpCard } from './shell/step-up-card';

/** Ahead of everything else that listens to the button. */
const backButtonPriority = 20000;

/** The root page: the outlet of all pages, and what lies over them. */
@Component({
  selector: 'app-root',
  imports: [ExceptionAlertComponent, IonApp, IonRouterOutlet, LoadingContainerComponent, NgComponentOutlet],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-app [class.in-transit]="viewState().isLoading">
      <div class="filter-overlay" [class.active]="isInBackground()"></div>
      <ion-router-outlet id="appIonRouterOutlet" />
      <ng-container [ngComponentOutlet]="developerConsole()" />
      <tlm-exception-alert />
      <app-loading-container />
      <div class="tap-shield"></div>
    </ion-app>
  `,
  styles: `
    .filter-overlay {
      display: none;
      position: fixed;
      inset: 0;
      z-index: 99999;
      backdrop-filter: blur(10px);
      pointer-events: none;
    }
    .filter-overlay.active {
      display: block;
    }
    .tap-shield {
      display: none;
      position: fixed;
      inset: 0;
      z-index: 99998;
    }
    .tap-shield.active {
      display: block;
    }
  `,
})
export class AppComponent {
  private readonly appFacade = inject(AppFacade);
  private readonly activeState = toSignal(this.appFacade.onSuccessSetAppActiveState$);

  protected readonly viewState = toSignal(this.appFacade.viewState$, { requireSync: true });
  /** Figures stay unreadable in the phone's list of open apps. */
  protected readonly isInBackground = computed(() => this.activeState() === AppActiveState.BACKGROUND);

  protected readonly developerConsole = signal<Type<unknown> | null>(null);

  constructor() {
    AppInjector.injector = inject(Injector);
    const platform = inject(Platform);
    const setUp = inject(AppSetUp);
    void platform.ready().then(() => setUp.run());
    inject(DocumentLanguage);
    revealPagesAfterOverlays(inject(DOCUMENT));
    hideCoveredPages(inject(DOCUMENT));
    keepBannersToPages(inject(DOCUMENT));
    shieldWhatComes();
    judgeTaps(inject(DOCUMENT));
    ignoreIdleKeys(inject(DOCUMENT));
    followTaps();
    inject(BlockedPages).followLoading();
    inject(OrdinaryLinks).startFollowing();
    inject(StepUpCard).followChallenges();
    inject(PageLoadingFailures).tellParticipant();
    const backButton = inject(HardwareBackButtonService);
    platform.backButton.subscribeWithPriority(backButtonPriority, () => backButton.handleHardwareBackButton());
    inject(PreconditionAlerts).followAnswers();
    void loadDeveloperConsole?.().then((component) => this.developerConsole.set(component));
  }
}
