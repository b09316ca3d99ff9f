import { Injectable } from '@angular/core';
import { State } from '@ngxs/store';
import { WizardDataState } from '@app/interaction/flow/wizard-data.state';
import { FsaConfirmationState } from './fsa-confirmation.state';
import { FsaDetailsState } from './fsa-details.state';
import { FsaSummaryState } from './fsa-summary.state';
import { FsaTaxpayerDetailsState } from './fsa-taxpayer-details.state';

const fsaStateChildren = [FsaDetailsState, FsaTaxpayerDetailsState, FsaSummaryState, FsaConfirmationState];

/** A German tax allowance while it is requested, one child for each call of the server. */
@State({ name: 'fsa', children: fsaStateChildren })
@Injectable()
export class FsaState extends WizardDataState {}

/** The parent before its children. */
export const fsaStates = [FsaState, ...fsaStateChildren];
