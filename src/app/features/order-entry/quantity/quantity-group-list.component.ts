/*
 * Lists groups with the orderable and the chosen quantity, and draws a bar behind each row for the
 * share that is chosen. The parent supplies the groups and decides through detail whether rows can
 * be tapped; a tap hands the whole group back and changes nothing here.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { GroupTotalItem } from '@app/store/order-entry/group-totals';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

/** What can be ordered of each kind of positions, filled as far as it is ordered. */
@Component({
  selector: 'tlm-quantity-group-list',
  imports: [AddSuffixPipe, AmountComponent, FormattedPipe, IconComponent, InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ul class="rows">
      @for (group of groupList(); track group.groupType) {
        <li>
          <button type="button" class="row-item" [disabled]="!detail()" (click)="onItemClick(group)">
            <span class="fill" [style.inline-size.%]="getOverlayWidthPct(group)"></span>
            <span class="texts">
              <span class="line">
                <b [tlmInnerHTML]="group.label | translate"></b>
                <b [tlmAmount]="group.actionableQuantity"></b>
              </span>
              <span class="line P2">
                <span>{{
                  'orderEntry.text.SelectedQuantity' | translate: { args: [group.inputQuantity | formatted] }
                }}</span>
                <span>{{
                  'global.unit.ProductTypeUnitShort' | addSuffix: [group.productType, 'MANY'] | translate
                }}</span>
              </span>
            </span>
            @if (detail()) {
              <tlm-icon name="chevron-forward" />
            }
          </button>
        </li>
      }
    </ul>
  `,
  styles: `
    .rows {
      --row-line-inset: 16px;
    }
    .row-item {
      isolation: isolate;
    }
    .row-item:disabled {
      cursor: default;
    }
    .row-item > .fill {
      position: absolute;
      inset-block: 0;
      inset-inline-start: 0;
      z-index: -1;
      max-width: 100%;
      background: color-mix(in srgb, var(--accent) 12%, transparent);
      transition: inline-size 200ms ease-out;
    }
    .row-item > .texts {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 2px;
    }
    .line:first-child {
      --line-label: var(--text);
    }
    b {
      font-weight: 600;
    }
  `,
})
export class QuantityGroupListComponent {
  /**
   * Null or undefined gives an empty list. Rows are tracked by groupType, so each type should
   * occur once; with duplicates Angular could not tell the rows apart when the list changes.
   */
  readonly groupList = input<readonly GroupTotalItem[] | null>();
  /** A tap leads to the positions of the row. */
  readonly detail = input(false);
  /**
   * Carries the same object that came in, so the receiver can select the group without looking it
   * up.
   */
  readonly tlmClick = output<GroupTotalItem>();

  /**
   * With 50 chosen of 200 the bar is 25 percent wide. With 300 of 200 the result is 150, which the
   * max-width in the styles holds at the full row.
   */
  protected getOverlayWidthPct({ inputQuantity, actionableQuantity }: GroupTotalItem): number {
    const actionable = actionableQuantity.amount ?? 0;
    // A missing, zero or negative actionable amount gives 0, which avoids a division by zero. A
    // missing chosen amount counts as 0 as well.
    return actionable > 0 ? ((inputQuantity.amount ?? 0) / actionable) * 100 : 0;
  }

  protected onItemClick(group: GroupTotalItem): void {
    // The button is disabled in the same case; the check ties the output itself to detail,
    // whatever calls the method.
    if (this.detail()) {
      this.tlmClick.emit(group);
    }
  }
}
