import { Injectable } from '@angular/core';
import { State } from '@ngxs/store';
import { GroupListState } from './group-list.state';
import { OrderAccountSelectionState } from './order-account-selection.state';
import { OrderAgreementState } from './order-agreement.state';
import { OrderQuantityDetailsState } from './order-quantity-details.state';
import { OrderReviewState } from './order-review.state';
import { OrderSubmissionState } from './order-submission.state';
import { OrderTypeDetailsState } from './order-type-details.state';
import { ProductListState } from './product-list.state';
import { TransactionListState } from './transaction-list.state';

const orderEntryStateChildren = [
  ProductListState,
  TransactionListState,
  GroupListState,
  OrderTypeDetailsState,
  OrderQuantityDetailsState,
  OrderAccountSelectionState,
  OrderAgreementState,
  OrderReviewState,
  OrderSubmissionState,
];

/** An order on its way from the first choice to the confirmation, one child for each concern. */
@State({ name: 'orderEntry', children: orderEntryStateChildren })
@Injectable()
export class OrderEntryState {}

/** The parent before its children. */
export const orderEntryStates = [OrderEntryState, ...orderEntryStateChildren];
