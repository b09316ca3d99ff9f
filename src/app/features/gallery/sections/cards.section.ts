/*
 * Shows cards, a footnote, action menus and list rows with contents that strain them, such as an
 * overlong title, a missing header or a failed load. Cards, menus and rows report to one counter
 * at the top, which makes visible what reacts to a press: a whole card or its header alone. The
 * data is fixed, and nothing is loaded or stored.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { FootnoteComponent } from '@app/shared/page/cards/footnote.component';
import { HelpActionComponent } from '@app/shared/page/cards/help-action.component';
import { ManageActionsComponent } from '@app/shared/page/cards/manage-actions.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { LoadingFailedComponent } from '@app/shared/page/templates/loading-failed.component';

/**
 * The small button inside the first card has no handler here, so the counter tells whether a press
 * on it also reaches the card around it. The two action menus differ in the number of their
 * actions, one against two. The box around the failed state is positioned and has a minimum
 * height, which gives absolutely placed content a frame to fill.
 */
@Component({
  selector: 'tlm-cards-section',
  imports: [
    ButtonComponent,
    FootnoteComponent,
    HelpActionComponent,
    IconComponent,
    LoadingFailedComponent,
    ManageActionsComponent,
    WidgetCardComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <p class="P2" role="status">Tapped: {{ taps() }}</p>
    <tlm-widget-card title="Contributions" buttonArea="full" (tlmClick)="tap()">
      <p header class="P2">CHF 500.00 per month</p>
      <p class="T2">CHF 4'500.00</p>
      <p class="P2">9 of 12 contributions made <tlm-help-action text="What counts as a contribution" /></p>
      <tlm-button kind="manager" size="small">A button of its own</tlm-button>
      <div footer>Expected purchase: 15.12.2025</div>
    </tlm-widget-card>
    <tlm-widget-card title="Only the header is a button" buttonArea="header" (tlmClick)="tap()">
      <p class="P1">The body is not.</p>
    </tlm-widget-card>
    <tlm-widget-card buttonArea="full" [detail]="false" (tlmClick)="tap()">
      <p class="P1">A card without header and chevron</p>
    </tlm-widget-card>
    <tlm-widget-card
      title="A title so long that it needs more than the one line it is given on a small phone"
      [detail]="true"
    />
    <tlm-widget-card title="Failed">
      <div class="failed"><tlm-loading-failed /></div>
    </tlm-widget-card>
    <tlm-footnote information="Norvane Bank Ltd" bodyMessage="The institution that keeps your shares." />
    <tlm-manage-actions buttonLabel="Transact" kind="line-manager" [actions]="[{ label: 'Sell' }]" (tlmClick)="tap()" />
    <tlm-manage-actions
      buttonLabel="Menu"
      kind="line-manager"
      [actions]="[
        { action: 'sell', label: 'Sell' },
        { action: 'transfer', label: 'Transfer' },
      ]"
      (tlmClick)="tap()"
    />
    <h2 class="group-title">Rows</h2>
    <ul class="rows">
      @for (row of rows; track row.icon) {
        <li>
          <button class="row-item" type="button" (click)="tap()">
            <tlm-icon [name]="row.icon" /><span>{{ row.label }}</span
            ><tlm-icon name="chevron-forward" />
          </button>
        </li>
      }
    </ul>
  `,
  styles: `
    tlm-widget-card {
      margin-block-end: 12px;
    }
    .failed {
      position: relative;
      min-height: 8rem;
    }
  `,
})
export class CardsSection {
  /**
   * Adds up the presses of all sources and does not tell them apart, so try one element at a time.
   */
  protected readonly taps = signal(0);
  /**
   * The template tracks the rows by icon, so each row needs a different one. The last label is
   * long to show what a row does with much text.
   */
  protected readonly rows = [
    { icon: 'assets/icons/menu-documents-default.svg', label: 'Documents' },
    { icon: 'assets/icons/menu-tasks-default.svg', label: 'Tasks' },
    { icon: 'assets/icons/menu-agreements-default.svg', label: 'Agreements that you have accepted or declined' },
  ];

  protected tap(): void {
    this.taps.update((taps) => taps + 1);
  }
}
