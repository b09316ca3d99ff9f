import type { Routes } from '@angular/router';
import { NpiEntryStep } from '@app/store/npi-entry/npi-entry-wizard';
import { NpiEntryConfirmationComponent } from './npi-entry-confirmation.component';
import {
  NpiEntryCitizenshipDiscrepancyComponent,
  NpiEntryDobDiscrepancyComponent,
} from './npi-entry-discrepancy.components';
import { NpiEntryIdentityComponent } from './npi-entry-identity.component';
import { NpiEntryIntroductionComponent } from './npi-entry-introduction.component';
import { NpiEntryPersonalDetailsComponent } from './npi-entry-personal-details.component';
import { NpiEntryComponent } from './npi-entry.component';

export const npiEntryRoutes: Routes = [
  {
    path: '',
    component: NpiEntryComponent,
    children: [
      { path: NpiEntryStep.INTRODUCTION, component: NpiEntryIntroductionComponent },
      { path: NpiEntryStep.DOB_DISCREPANCY, component: NpiEntryDobDiscrepancyComponent },
      { path: `${NpiEntryStep.CITIZENSHIP_DISCREPANCY}/:index`, component: NpiEntryCitizenshipDiscrepancyComponent },
      { path: NpiEntryStep.PERSONAL_DETAILS, component: NpiEntryPersonalDetailsComponent },
      { path: NpiEntryStep.IDENTITY, component: NpiEntryIdentityComponent },
      { path: NpiEntryStep.CONFIRMATION, component: NpiEntryConfirmationComponent },
    ],
  },
];
