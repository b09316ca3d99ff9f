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
      min-height: 100%;
      text-align: center;
    }
    p {
      color: var(--muted);
    }
  `,
})
export class FeatureNotAvailablePage {
  private readonly navigationService = inject(NavigationService);

  /** The first page of a stack has nothing beneath it, so there the way leads to the tabs. */
  protected async goBack(): Promise<void> {
    if (!(await this.navigationService.pop())) {
      await this.navigationService.navigateRoot('/main');
    }
  }
}

export const notAvailableRoutes: Routes = [{ path: '**', component: FeatureNotAvailablePage }];
