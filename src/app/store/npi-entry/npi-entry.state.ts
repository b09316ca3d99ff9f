import { Injectable, type Type } from '@angular/core';
import { State } from '@ngxs/store';
import { WizardDataState } from '@app/interaction/flow/wizard-data.state';
import { NpiEntryDiscrepanciesState } from './npi-entry-discrepancies.state';
import { NpiEntryFlowStepsState } from './npi-entry-flow-steps.state';
import { NpiEntryIdentityState } from './npi-entry-identity.state';
import { NpiEntryPersonalDetailsState } from './npi-entry-personal-details.state';
import { NpiEntrySummaryState } from './npi-entry-summary.state';

const children = [
  NpiEntryDiscrepanciesState,
  NpiEntryPersonalDetailsState,
  NpiEntryIdentityState,
  NpiEntrySummaryState,
];

/** What the identifier wizard collects. */
@State({ name: 'npiEntry', children })
@Injectable()
class NpiEntryState extends WizardDataState {}

/** The parent before its children. */
export const npiEntryStates: Type<unknown>[] = [NpiEntryState, ...children, NpiEntryFlowStepsState];
