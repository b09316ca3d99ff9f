/*
 * Runs the wizard step in which a product is picked from a list. Products from the store are
 * turned into choices with a code and a title; the list answers with a position, which is used to
 * find the product again and hand it to the facade. The selection then returns through the view
 * state, where its product type marks the matching choice.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { OrderEntryStep } from '@app/store/order-entry/order-entry-wizard';
import { ChoiceListComponent } from '@app/shared/forms/choice/choice-list.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { OrderEntryProductFacade } from './order-entry-product.facade';

/** The first question of an order: which kind of holding it is about. */
@Component({
  selector: 'tlm-order-entry-product-list',
  imports: [BannerContainerComponent, ChoiceListComponent, FlowStepComponent, StaticBannersComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step
      [name]="step"
      [canGoOn]="facade.isStepValid$"
      [headerTemplate]="header"
      [bodyTemplate]="body"
      (tlmMain)="facade.submitStep()"
    />
    <ng-template #header>
      <h1 class="T2">{{ 'orderEntry.title.ChooseProduct' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      @let view = viewState();
      <tlm-banner-container />
      <tlm-static-banners [messages]="view.messages" />
      <tlm-choice-list
        name="instrument"
        [choices]="choices()"
        [selectedCode]="view.selectedProduct?.productType"
        (tlmChoose)="facade.selectProduct(view.products[$event])"
      />
    </ng-template>
  `,
})
export class OrderEntryProductListComponent {
  protected readonly facade = inject(OrderEntryProductFacade);

  protected readonly step = OrderEntryStep.PRODUCT;
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });

  /**
   * Must keep the order and length of the products, because the template looks up the chosen one
   * by its index in view.products. Sorting or filtering here alone would select a different
   * product. A missing name gives an empty title.
   */
  protected readonly choices = computed(() =>
    this.viewState().products.map(({ productType, name }) => ({ code: productType, title: capitalise(name ?? '') })),
  );
}

/**
 * Changes the first character and leaves the rest alone, so 'shares' becomes 'Shares'. An empty
 * name stays empty, since charAt gives an empty string there and does not fail.
 */
const capitalise = (name: string): string => name.charAt(0).toUpperCase() + name.slice(1);
