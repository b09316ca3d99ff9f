/*
 * Prepares one holding for display: it splits the totals into main and other ones, decides on the
 * market price, sorts the details and looks up the labels. All of this derives from the inputs
 * through computed signals, so a new vehicle refreshes it without further calls. A click on the
 * manage actions does not navigate here but emits a VehicleAction, and the parent decides what to
 * do with it.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { PlanType } from '@app/base/enums';
import type { PlanGroupVehicle, VehicleTotal } from '@app/store/plan-groups/plan-groups';
import { FootnoteComponent } from '@app/shared/page/cards/footnote.component';
import { ManageActionsComponent } from '@app/shared/page/cards/manage-actions.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { MarketPriceComponent } from '@app/shared/share-price/market-price.component';
import { VehicleTotalComponent } from './vehicle-total.component';

export interface VehicleAction {
  planModuleId?: string | null;
  initProductType?: string | null;
  /** Tells the buttons of two holdings of the same kind apart. */
  buttonName: string;
}

/**
 * Counter for the whole module, so that no two instances get the same number.
 */
let idSeq = 0;

/** One holding: what it is worth, its market price or its dates, and the way to an order. */
@Component({
  selector: 'tlm-vehicle-summary-widget',
  imports: [
    FootnoteComponent,
    FormattedPipe,
    ManageActionsComponent,
    MarketPriceComponent,
    TranslatePipe,
    VehicleTotalComponent,
    WidgetCardComponent,
  ],
  providers: [AddSuffixPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './vehicle-summary-widget.component.html',
  styleUrl: './vehicle-summary-widget.component.css',
})
export class VehicleSummaryWidgetComponent {
  readonly vehicle = input.required<PlanGroupVehicle>();
  readonly planModuleId = input<string | null>();
  readonly planType = input<string | null>();
  readonly tlmManageAction = output<VehicleAction>();

  /**
   * Taken once per instance, so the button name keeps its ending when the inputs change.
   */
  private readonly buttonId = String(idSeq++);
  /**
   * A pipe can be injected into the class only if it is provided, hence its entry in providers
   * beside the imports.
   */
  private readonly addSuffix = inject(AddSuffixPipe);

  protected readonly mainTotals = computed(() => this.vehicle().totals.filter(({ isMainTotal }) => isMainTotal));
  protected readonly otherTotals = computed(() => this.vehicle().totals.filter(({ isMainTotal }) => !isMainTotal));
  protected readonly shouldShowMarketPrice = computed(
    () => !!this.vehicle().marketPrice && this.planType() !== PlanType.SAYE,
  );
  /**
   * Object.entries gives a new array, so sorting leaves the vehicle untouched. Keys compare as
   * strings, which puts "10" before "9"; equal keys cannot occur within one object.
   */
  protected readonly details = computed(() =>
    Object.entries(this.vehicle().details ?? {}).sort(([one], [other]) => (one < other ? -1 : 1)),
  );
  /**
   * With module "A", product type "B" and buttonId "4" the name is "AB4"; missing parts count as
   * empty text, and the number still tells two names apart.
   */
  protected readonly buttonName = computed(
    () => `${this.planModuleId() ?? ''}${this.vehicle().productType ?? ''}${this.buttonId}`,
  );

  /** Plans and products may have words of their own for a total. */
  protected labelOf({ labelKey }: VehicleTotal): string {
    return this.addSuffix.transform(`planDetails.title.${labelKey}`, [
      this.vehicle().productType ?? '',
      this.planModuleId() ?? '',
    ]);
  }

  protected onClickManageActions(): void {
    this.tlmManageAction.emit({
      planModuleId: this.planModuleId(),
      initProductType: this.vehicle().productType,
      buttonName: this.buttonName(),
    });
  }
}
