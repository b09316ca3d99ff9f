/*
 * Lists facts of a transaction as rows, some of which hide details until they are tapped. The
 * component remembers the positions of tapped rows in a signal, and the template reads it to
 * decide which details to draw and where a chevron is still needed. The chevron has no handler of
 * its own; its click bubbles up to the row, which makes the whole row the target.
 */
import { ChangeDetectionStrategy, Component, input, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { SummaryDetailRow } from '@app/store/transaction-details/summary-details';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

/** Further facts of a transaction; those with more to tell open at a tap and stay open. */
@Component({
  selector: 'tlm-secondary-details',
  imports: [FormattedPipe, IconComponent, InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (summaryInfo()?.length) {
      <div class="rows">
        @for (row of summaryInfo(); track $index) {
          @let isShown = shown().has($index);
          <div class="row-item" [class.closed]="row.details && !isShown" (click)="show($index)">
            <div class="texts">
              <div class="P2">{{ row.title | translate }}</div>
              @if (row.description || row.value) {
                <div [tlmInnerHTML]="textOf(row.description, row.value | formatted | translate)"></div>
              }
              @if (isShown) {
                @for (detail of row.details; track $index) {
                  <div class="detail">
                    @if (detail.label; as label) {
                      <div class="P2">{{ label | translate }}</div>
                    }
                    @if (detail.value; as value) {
                      <div [tlmInnerHTML]="value | formatted"></div>
                    }
                  </div>
                }
              }
            </div>
            @if (row.details && !isShown) {
              <button type="button" [attr.aria-label]="row.title | translate" aria-expanded="false">
                <tlm-icon name="chevron-down" />
              </button>
            }
          </div>
        }
      </div>
    }
  `,
  styles: `
    .row-item {
      --row-line-inset: 20px;
      padding-inline: 20px;
    }
    .closed {
      cursor: pointer;
    }
    .texts {
      flex: 1;
      min-width: 0;
      overflow-wrap: anywhere;
    }
    .detail {
      margin-block-start: 8px;
    }
    button {
      padding: 12px;
      margin: -12px;
      border: 0;
      background: none;
      color: var(--medium);
    }
    tlm-icon {
      --icon-size: 20px;
      display: flex;
    }
  `,
})
export class SecondaryDetailsComponent {
  readonly summaryInfo = input<readonly SummaryDetailRow[] | null>();

  /**
   * Holds positions in summaryInfo, not the rows themselves, in line with the template tracking
   * rows by index.
   */
  protected readonly shown = signal<ReadonlySet<number>>(new Set());

  /**
   * Nothing takes a position out again, so a row stays open as long as the component lives. A tap
   * on a row without details is recorded too, but has nothing to reveal.
   */
  protected show(position: number): void {
    // Builds a new set because a signal compares by identity: adding to the old one would not
    // update the view. With 0 open, a tap on 2 gives 0 and 2; a second tap on 2 changes nothing
    // visible.
    this.shown.update((shown) => new Set(shown).add(position));
  }

  /**
   * Puts the space in only when there is a description: 'Fee' and '5' give 'Fee 5', while null and
   * '5' give '5'.
   */
  protected textOf(description: string | null | undefined, value: string): string {
    return description ? `${description} ${value}` : value;
  }
}
