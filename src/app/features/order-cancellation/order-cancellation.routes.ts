/*
 * Maps the two cancellation steps to child routes whose paths are the step values themselves. The
 * parent has an empty path, so its component adds no segment and stays in place while navigation
 * moves between the steps.
 */
import type { Routes } from '@angular/router';
import { OrderCancellationStep } from '@app/store/order-cancellation/order-cancellation-wizard';
import { OrderCancellationAgreementComponent } from './order-cancellation-agreement.component';
import { OrderCancellationConfirmationComponent } from './order-cancellation-confirmation.component';
import { OrderCancellationComponent } from './order-cancellation.component';

export const orderCancellationRoutes: Routes = [
  {
    path: '',
    component: OrderCancellationComponent,
    children: [
      { path: OrderCancellationStep.AGREEMENT, component: OrderCancellationAgreementComponent },
      { path: OrderCancellationStep.CONFIRMATION, component: OrderCancellationConfirmationComponent },
    ],
  },
];
