import { DOCUMENT, inject, Injectable } from '@angular/core';
import { Title } from '@angular/platform-browser';
import { Capacitor } from '@capacitor/core';
import { TranslateService } from '@ngx-translate/core';
import { delay, take } from 'rxjs';
import { BuildConfig } from '@app/base/settings/build-config';
import { loadRemainingStaticTranslations } from '@app/base/translations';
import { SignedInPart } from '@app/server/boot/signed-in-part';
import { KeyboardService } from '@app/device/keyboard/keyboard.service';
import { TextZoomService } from '@app/device/text-zoom/text-zoom.service';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { AppFacade } from './app.facade';
import { StatusBarStyleController } from './status-bar-style.controller';

const fallbackCultureCode = 'en-GB';
/** Milliseconds in which the first page has the phone for itself. */
const firstPageTime = 1000;
/** Milliseconds after which the languages that nobody has asked for yet are fetched too. */
const languagesTime = 3000;

/** What is done once at every start, as soon as the platform is ready. */
@Injectable({ providedIn: 'root' })
export class AppSetUp {
  private readonly appFacade = inject(AppFacade);
  private readonly translateService = inject(TranslateService);
  private readonly keyboardService = inject(KeyboardService);
  private readonly textZoomService = inject(TextZoomService);
  private readonly navigationService = inject(NavigationService);
  private readonly title = inject(Title);
  private readonly document = inject(DOCUMENT);
  private readonly signedInPart = inject(SignedInPart);
  private readonly statusBarStyleController = inject(StatusBarStyleController);

  /** The order counts: texts and formats come before whatever shows or reports something. */
  async run(): Promise<void> {
    this.textZoomService.followDevice();
    this.translateService.use(this.appFacade.getDefaultCultureCode() ?? fallbackCultureCode);
    this.appFacade.setDefaultGlobalizationInfo();
    if (Capacitor.getPlatform() === 'ios') {
      this.keyboardService.setAccessoryBarVisible(true).catch(() => undefined);
    }
    this.navigationService.navigationEnd$.subscribe((address) => this.showTitle(pageTitleKeys(address)));
    const firstPage$ = this.navigationService.navigationEnd$.pipe(take(1));
    firstPage$.pipe(delay(firstPageTime)).subscribe(() => this.document.getElementById('start-page')?.remove());
    // Whoever logs in asks for it again and is told when it doesn't come.
    firstPage$.pipe(delay(firstPageTime)).subscribe(() => this.signedInPart.load().catch(() => undefined));
    firstPage$.pipe(delay(languagesTime)).subscribe(() => void loadRemainingStaticTranslations());
    if (BuildConfig.reportTimer > 0) {
      this.appFacade.startReportLogging();
    }
    this.appFacade.pushNotificationRegistration();
    if (Capacitor.isNativePlatform()) {
      await this.statusBarStyleController.initializeStatusBar();
    }
  }

  /** A page for which nobody has written a title keeps the one before. */
  private showTitle(keys: string[]): void {
    const titles = this.translateService.instant(keys) as Record<string, string>;
    const key = keys.find((name) => titles[name] && titles[name] !== name);
    if (key) {
      this.title.setTitle(titles[key]);
    }
  }
}

/**
 * The address "/main/tabs/overview" has the title "mainNavigation.title.tabs_overview". A page without a title of its
 * own takes that of the address above it, a step of a wizard in the end the wizard's, such as "order-entry.title.page".
 */
function pageTitleKeys(address: string | null | undefined): string[] {
  const [area, ...page] = (address ?? 'common').split(/[?#]/)[0].split('/').filter(Boolean);
  const title = `${area === 'main' ? 'mainNavigation' : area}.title`;
  const addresses = page.map((_, index) => page.slice(0, page.length - index).join('_'));
  return [...addresses, 'page'].map((name) => `${title}.${name}`);
}
