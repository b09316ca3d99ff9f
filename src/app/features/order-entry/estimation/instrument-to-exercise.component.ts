/*
 * Renders a card with one row per vehicle quantity, name beside amount, and hands the underlying
 * table rows to a modal when the card is tapped. The two inputs are independent: one fills the
 * card, the other decides whether the card is a button and what the modal receives. A parent that
 * binds just the quantities, as ValueEstimationModalComponent does, gets a card without a button
 * area.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import type { VehicleQuantity } from '@app/store/order-entry/order-entry.types';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { WidgetCardButtonArea, WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';

/** What an order takes from the participant's holdings; a tap shows the positions it is taken from. */
@Component({
  selector: 'tlm-instrument-to-exercise',
  imports: [AmountComponent, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-widget-card [buttonArea]="buttonArea()" (tlmClick)="openAllocations()">
      <div header>
        @for (quantity of vehicleQuantities(); track $index) {
          <p [class]="quantity.secondary ? 'child' : 'parent'">
            <span>{{ quantity.name }}</span>
            <span [tlmAmount]="quantity.amount"></span>
          </p>
        }
      </div>
    </tlm-widget-card>
  `,
  styleUrl: './estimation-rows.css',
  styles: `
    tlm-widget-card {
      --card-header-padding: 16px 20px;
    }
  `,
})
export class InstrumentToExerciseComponent {
  readonly vehicleQuantities = input<readonly VehicleQuantity[] | null>();
  readonly groupTableViewItems = input<readonly TableViewItem[] | null>();

  private readonly modalService = inject(ModalService);

  /**
   * An empty list counts like a missing one, because a length of 0 is falsy: three rows give FULL,
   * while [], null and undefined give NONE.
   */
  protected readonly buttonArea = computed(() =>
    this.groupTableViewItems()?.length ? WidgetCardButtonArea.FULL : WidgetCardButtonArea.NONE,
  );

  protected openAllocations(): void {
    // The rows are read at the moment of the tap, and the returned promise is dropped on purpose,
    // as nothing here waits for the modal.
    void this.modalService.openModalPage({
      page: 'OrderEntrySummaryAllocations',
      mode: 'fullscreen',
      componentProps: { allocationData: this.groupTableViewItems() },
    });
  }
}
