import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { ViewDidEnter } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { Actions, ofActionDispatched } from '@ngxs/store';
import { AuthDoLogout } from '@app/server/actions/auth.actions';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { PageTransition, PageTransitionAnimation } from '@app/interaction/navigation/page-transition';
import { BrandingFacade } from '@app/store/branding/branding.facade';
import { IconComponent } from '@app/shared/page/icon/icon.component';

const showingTime = 1500;

/** Greets the participant right after the login and hands over to the app by itself. */
@Component({
  selector: 'tlm-branding',
  imports: [IconComponent, IonContent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 'ink-page' },
  template: `
    <ion-content [forceOverscroll]="false" [scrollY]="false">
      <div class="bands">
        <div></div>
        <div>
          <img src="assets/branding/default-logo.svg" [alt]="'global.title.RodaduZaredi' | translate" />
        </div>
        <div class="secure">
          <tlm-icon name="assets/icons/shield-secured-icon.svg" />
          <span class="P1">{{ 'global.label.ConnectionSecure' | translate }}</span>
        </div>
      </div>
    </ion-content>
  `,
  styles: `
    .bands {
      position: fixed;
      inset: 0;
      display: grid;
      grid-template-rows: 15% 60% 25%;
      color: var(--on-dark);
    }
    .bands > div {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: 8px;
      padding-inline: var(--inset);
    }
    img {
      width: 55cqi;
      max-width: 330px;
      /* The logo is drawn for light pages: its light and dark change places, its colours stay. */
      filter: invert(1) hue-rotate(180deg) brightness(1.25);
    }
    tlm-icon {
      --icon-size: 24px;
    }
  `,
})
export class BrandingComponent implements ViewDidEnter {
  private readonly navigationService = inject(NavigationService);
  private readonly brandingFacade = inject(BrandingFacade);
  private isLoggingOut = false;

  constructor() {
    inject(Actions)
      .pipe(ofActionDispatched(AuthDoLogout), takeUntilDestroyed())
      .subscribe(() => (this.isLoggingOut = true));
  }

  ionViewDidEnter(): void {
    setTimeout(() => {
      // Until the app starts anew, its pages would still open.
      if (this.isLoggingOut) {
        return;
      }
      void this.navigationService.navigateRoot('/onboarding', {
        replaceUrl: true,
        animated: true,
        animationDirection: 'forward',
        animation: PageTransitionAnimation[PageTransition.SLIDE_UP_DOWN],
      });
      this.brandingFacade.updateLoadingState(true);
    }, showingTime);
  }
}
