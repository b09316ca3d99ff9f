/*
 * Shows a placeholder wherever a route loads `notAvailable`, whose import hands the routes at the
 * end to the router. The page holds no state of its own: its texts come from the translations, and
 * its one button passes the way back to the navigation service.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { NavigationService } from '@app/store/navigation/navigation.service';

/** Says that this version of the client does not have the page, and offers the way back. */
@Component({
  selector: 'tlm-feature-not-available',
  imports: [ButtonComponent, IonContent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-content>
      <div class="message">
        <h1 class="T4">{{ 'global.error.GenericAlertHeader' | translate }}</h1>
        <p class="P1">{{ 'global.error.FeatureNotSupported' | translate }}</p>
        <tlm-button (tlmClick)="goBack()">{{ 'global.button.Back' | translate }}</tlm-button>
      </div>
    </ion-content>
  `,
  styles: `
    .message {
      display: flex;
      flex-direction: column;
      justify-content: center;
      gap: 8px;
      max-width: 280px;
      min-height: 100%;
      margin-inline: auto;
      text-align: center;
    }
    p {
      color: var(--muted);
    }
  `,
})
export class FeatureNotAvailablePage {
  private readonly navigationService = inject(NavigationService);

  protected goBack(): Promise<void> {
    // The page stands under many addresses, so it names no target and leaves the choice to the
    // service.
    return this.navigationService.leavePage();
  }
}

/**
 * The wildcard also matches when nothing is left of the address, so "/final" and "/final/any/page"
 * both end here.
 */
export const notAvailableRoutes: Routes = [{ path: '**', component: FeatureNotAvailablePage }];
