/*
 * Presents one trade group as a selectable card and derives from it what the template has to
 * decide: which price to show, which unit text to use and whether the total is worth a row. The
 * parent owns the selection; this component receives it as an input and reports a change through
 * an output without a value, since the parent knows which group the row stands for.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import type { TradeGroup } from '@app/store/order-entry/trade-groups';
import { ChoiceRowComponent } from '@app/shared/forms/choice/choice-row.component';
import { RadioComponent } from '@app/shared/forms/radio/radio.component';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { FootnoteComponent } from '@app/shared/page/cards/footnote.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { MessageComponent } from '@app/shared/page/messages/message.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { MarketPriceComponent } from '@app/shared/share-price/market-price.component';

/** One holding with what can be ordered of it. */
@Component({
  selector: 'tlm-trade-group',
  imports: [
    AddSuffixPipe,
    AmountComponent,
    ButtonComponent,
    ChoiceRowComponent,
    FootnoteComponent,
    MarketPriceComponent,
    MessageComponent,
    RadioComponent,
    StaticBannersComponent,
    TranslatePipe,
    WidgetCardComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './trade-group.component.html',
  styleUrl: './trade-group.component.css',
})
export class TradeGroupComponent {
  readonly tradeGroup = input.required<TradeGroup>();
  /**
   * Stays false unless the parent binds it; nothing in this class sets it, so a tap shows as
   * selected once the parent passes true.
   */
  readonly tradeGroupSelected = input(false);
  readonly tlmChange = output<void>();

  private readonly modalService = inject(ModalService);

  /**
   * The price of the market instrument goes first, and the group's own price steps in when the
   * instrument or its price is null or undefined.
   */
  protected readonly marketPrice = computed(() => {
    const { marketInstrument, currentPrice } = this.tradeGroup();
    return marketInstrument?.currentPrice ?? currentPrice;
  });
  /**
   * A missing product type becomes an empty string, so the first entry is never null or undefined.
   */
  protected readonly productUnit = computed(() => [this.tradeGroup().productType ?? '', 'MANY']);
  /**
   * True when there is a total that differs from what can be ordered: 40 of 100 gives true, 100 of
   * 100 gives false, and no total gives false.
   */
  protected readonly showsTotalQuantity = computed(() => {
    const { actionableQuantity, totalQuantity } = this.tradeGroup();
    return !!totalQuantity && actionableQuantity?.amount !== totalQuantity.amount;
  });

  /** The table writes into its rows. */
  protected openModal(rows: readonly TableViewItem[]): Promise<HTMLIonModalElement> {
    // Each row is copied one level deep, so fields set on a row in the modal do not reach the
    // caller's objects. Values nested inside a row are still shared.
    return this.modalService.openModalPage({
      page: 'TradeGroup',
      mode: 'card',
      componentProps: { tableViewItems: rows.map((row) => ({ ...row })) },
    });
  }
}
