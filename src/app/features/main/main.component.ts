/*
 * Draws the tab bar from the facade's list and reports tab changes back to it, so the store
 * decides which tab looks selected or flagged. The component provides the facade itself, so the
 * two share one lifetime, and creating the page also starts the first fetch of the tasks.
 */
import { ChangeDetectionStrategy, Component, ElementRef, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { IonTabButton } from '@ionic/angular/ion-tab-button';
import { IonTabs } from '@ionic/angular/ion-tabs';
import { TranslatePipe } from '@ngx-translate/core';
import type { MainTab } from '@app/store/main-tabs/main-tabs.state';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { MainTabsFacade } from './main-tabs.facade';

/** The app after the login: four tabs, each with its own stack of pages. */
@Component({
  selector: 'tlm-main',
  imports: [AddSuffixPipe, IconComponent, IonLabel, IonTabBar, IonTabButton, IonTabs, TranslatePipe],
  providers: [MainTabsFacade],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '(document:keydown)': 'letKeyboardReachTabs()' },
  template: `
    <ion-tabs (ionTabsDidChange)="onTabsChange($event.tab)">
      <ion-tab-bar slot="bottom" name="tab-bar">
        @for (tab of tabs(); track tab.name) {
          <ion-tab-button [tab]="tab.name" [class.flagged]="tab.flagged">
            <tlm-icon [name]="getTabIconPath(tab)" />
            <ion-label>
              {{ 'mainNavigation.title.tabs' | addSuffix: tab.name | translate }}
              @if (tab.flagged) {
                <span class="visually-hidden">{{ 'taskManager.label.TaskInstruction' | translate }}</span>
              }
            </ion-label>
          </ion-tab-button>
        }
      </ion-tab-bar>
    </ion-tabs>
  `,
  styleUrl: './main.component.css',
})
export class MainComponent {
  private readonly mainTabsFacade = inject(MainTabsFacade);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /**
   * The empty list stands in until the stream emits, so the bar can be rendered without tabs.
   */
  protected readonly tabs = toSignal(this.mainTabsFacade.tabs$, { initialValue: [] });

  protected getTabIconPath({ name, selected }: MainTab): string {
    // The selected tab 'tasks' gives assets/icons/menu-tasks-selected.svg. A new tab therefore
    // needs two icon files named after it.
    return `assets/icons/menu-${name}-${selected ? 'selected' : 'default'}.svg`;
  }

  /** The toolkit's tabs are links without an address, which the keyboard passes over. */
  protected letKeyboardReachTabs(): void {
    // Repeated on each key press, because the buttons come from a signal and their shadow roots
    // may not exist when the component is created. Setting the same value again does no harm, and
    // the optional calls pass over a button that has no link yet.
    this.host.querySelectorAll('ion-tab-button').forEach((button) => {
      button.shadowRoot?.querySelector('a')?.setAttribute('tabindex', '0');
    });
  }

  /**
   * The tabs have already changed when this runs, so it only tells the store and doesn't navigate.
   */
  protected onTabsChange(name: string): void {
    this.mainTabsFacade.selectTab(name);
  }
}
