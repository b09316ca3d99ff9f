/*
 * Maps the steps of the order wizard to their components, all as children of one frame component.
 * The paths are the OrderEntryStep values, the same ones that step components such as the group
 * and product lists hand to their flow step as its name, so a step and its address cannot drift
 * apart.
 */
import type { Routes } from '@angular/router';
import { OrderEntryStep } from '@app/store/order-entry/order-entry-wizard';
import { OrderEntryAccountSelectionComponent } from './accounts/order-entry-account-selection.component';
import { OrderEntryOrderConfirmationComponent } from './confirmation/order-entry-order-confirmation.component';
import { OrderEntryGroupListComponent } from './group/order-entry-group-list.component';
import { OrderEntryOrderTypeComponent } from './order-type/order-entry-order-type.component';
import { OrderEntryComponent } from './order-entry.component';
import { OrderEntryProductListComponent } from './product/order-entry-product-list.component';
import { OrderEntryOrderQuantityComponent } from './quantity/order-entry-order-quantity.component';
import { OrderSummaryComponent } from './summary/order-summary.component';
import { OrderEntryTransactionListComponent } from './transaction/order-entry-transaction-list.component';

/**
 * The frame has an empty path and adds nothing to the address. The router keeps it while moving
 * between its children, so its constructor, which starts the flow, does not run again at each
 * step.
 */
export const orderEntryRoutes: Routes = [
  {
    path: '',
    component: OrderEntryComponent,
    children: [
      { path: OrderEntryStep.PRODUCT, component: OrderEntryProductListComponent },
      { path: OrderEntryStep.TRANSACTION, component: OrderEntryTransactionListComponent },
      { path: OrderEntryStep.GROUP, component: OrderEntryGroupListComponent },
      { path: OrderEntryStep.ORDER_TYPE, component: OrderEntryOrderTypeComponent },
      { path: OrderEntryStep.ORDER_QUANTITY, component: OrderEntryOrderQuantityComponent },
      { path: OrderEntryStep.ACCOUNTS, component: OrderEntryAccountSelectionComponent },
      { path: OrderEntryStep.SUMMARY, component: OrderSummaryComponent },
      { path: OrderEntryStep.CONFIRMATION, component: OrderEntryOrderConfirmationComponent },
    ],
  },
];
