/*
 * Lays out nested lists: vesting periods, the product types in each, and the vehicles in each of
 * those, with the messages of a vehicle as banners above its widget. The lists come in through the
 * inputs, are shown in the order given, and are neither sorted nor filtered here. A click travels
 * the other way: the widget emits a VehicleAction, and this component hands it to PlanGroupFacade,
 * which starts the order entry.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { PlanDetailsVestingPeriod } from '@app/store/plan-groups/plan-groups';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { PageBannerComponent } from '@app/shared/page/messages/page-banner.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { PlanGroupFacade } from './plan-group.facade';
import { VehicleSummaryWidgetComponent, type VehicleAction } from './vehicle-summary-widget.component';

/** The holdings of one segment by vesting period and kind of product. */
@Component({
  selector: 'tlm-vesting-period',
  imports: [AddSuffixPipe, IconComponent, PageBannerComponent, TranslatePipe, VehicleSummaryWidgetComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (period of planDetailsVestingPeriodList(); track period.vestingPeriod) {
      @if (period.isPerformanceRelated) {
        <h2 class="period T5">
          @if (period.isSubjectToPerformance) {
            <tlm-icon name="assets/icons/icons-illustrations-performance.svg" />
          }
          {{ 'planDetails.title.PlanDetailsVestingPeriod' | addSuffix: [period.vestingPeriod ?? ''] | translate }}
        </h2>
      }
      @for (product of period.productTypePlanGroupVehicleList; track product.productTypeName) {
        @if (product.productTypeName; as name) {
          <h3 class="product" [attr.aria-level]="period.isPerformanceRelated ? 3 : 2">{{ name | translate }}</h3>
        }
        @for (vehicle of product.planGroupVehicleList; track $index) {
          @for (message of vehicle.messages?.entries; track $index) {
            <tlm-page-banner [message]="message" [showTitle]="message.type !== 'CONFIRMATION'" [dismissible]="false" />
          }
          <tlm-vehicle-summary-widget
            [vehicle]="vehicle"
            [planModuleId]="planModuleId()"
            [planType]="planType()"
            (tlmManageAction)="onManageAction($event)"
          />
        }
      }
    }
  `,
  styles: `
    :host {
      display: block;
      --banner-margin: 0 12px;
    }
    .period {
      display: flex;
      align-items: center;
      gap: 8px;
      padding-block: 12px;
      border-block-end: 0.5px solid rgba(255, 255, 255, 0.24);
    }
    .product {
      margin-block: 16px 8px;
      font-size: 0.875rem;
      line-height: 1.25rem;
      font-weight: 600;
      color: var(--on-dark-muted);
    }
    .product::first-letter {
      text-transform: capitalize;
    }
    tlm-vehicle-summary-widget {
      margin-block-end: 12px;
    }
  `,
})
export class VestingPeriodComponent {
  /**
   * Periods are tracked by vestingPeriod and product types by name, so these should be unique
   * within their list. Vehicles are tracked by position, so a widget is kept and given the new
   * vehicle when figures change. Only a performance related period has a heading of its own;
   * without it the product heading moves up from level 3 to level 2.
   */
  readonly planDetailsVestingPeriodList = input<readonly PlanDetailsVestingPeriod[]>([]);
  /**
   * Handed unchanged to each widget, which uses it for labels and the button name and sends it
   * back in its action.
   */
  readonly planModuleId = input<string | null>();
  readonly planType = input<string | null>();

  private readonly facade = inject(PlanGroupFacade);

  /**
   * The button name becomes the target of the navigation. The module id and the product type have
   * the same type, so the compiler would not notice if they were swapped.
   */
  protected onManageAction({ planModuleId, initProductType, buttonName }: VehicleAction): void {
    this.facade.navigateToOrderEntry(buttonName, planModuleId, initProductType);
  }
}
