import { Injectable } from '@angular/core';
import { State } from '@ngxs/store';
import { OcAgreementState } from './oc-agreement.state';
import { OcConfirmationState } from './oc-confirmation.state';

const orderCancellationStateChildren = [OcAgreementState, OcConfirmationState];

@State({ name: 'orderCancellation', children: orderCancellationStateChildren })
@Injectable()
class OrderCancellationState {}

/** The parent before its children. */
export const orderCancellationStates = [OrderCancellationState, ...orderCancellationStateChildren];
