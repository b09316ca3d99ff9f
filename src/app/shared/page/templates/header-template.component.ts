import { booleanAttribute, ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@ngx-translate/core';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { RoundButtonComponent } from '../button/round-button.component';

/** The toolbar of a page: back button, title and the page's own buttons. */
@Component({
  selector: 'tlm-header-template',
  imports: [IonToolbar, RoundButtonComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-toolbar [class.inverted]="inverted()">
      <div class="buttons" slot="start">
        @if (canGoBack()) {
          <tlm-round-button icon="chevron-back" label="global.button.Back" [inverted]="inverted()" (click)="goBack()" />
        }
        <ng-content select="[start-toolbar-button]" />
      </div>
      @if (pageTitle(); as title) {
        @if (isHeading()) {
          <h1 class="title T5">{{ title | translate }}</h1>
        } @else {
          <div class="title T5">{{ title | translate }}</div>
        }
      }
      <div class="buttons" slot="end"><ng-content select="[end-toolbar-button]" /></div>
    </ion-toolbar>
  `,
  styles: `
    :host {
      display: block;
    }
    .buttons {
      display: flex;
      align-items: center;
      gap: 8px;
    }
    /* The back button keeps its place, and some room beside it. */
    .buttons[slot='end'] {
      max-width: calc(100% - 48px);
    }
    .title {
      overflow: hidden;
      padding-inline: 12px;
      /* "Transaktionsdetails" keeps to the line between the buttons. */
      font-size: min(1rem, 6cqi);
      text-align: center;
      text-overflow: ellipsis;
      white-space: nowrap;
      transition: opacity 150ms;
    }
    .inverted {
      --color: var(--on-dark);
    }
    :host-context(.large-title-shown) .title {
      visibility: hidden;
      opacity: 0;
    }
  `,
})
export class HeaderTemplateComponent {
  /** Translation key. */
  readonly pageTitle = input<string | null>();
  /** For a page that shows its title nowhere else. */
  readonly isHeading = input(false, { transform: booleanAttribute });
  readonly canGoBack = input(false);
  readonly inverted = input(false);

  private readonly navigationService = inject(NavigationService);

  protected goBack(): Promise<void> {
    return this.navigationService.leavePage();
  }
}
