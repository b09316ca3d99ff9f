import type { Routes } from '@angular/router';
import { FsaStep } from '@app/store/fsa/fsa-wizard';
import { FsaConfirmationComponent } from './fsa-confirmation.component';
import { FsaDetailsComponent } from './fsa-details.component';
import { FsaSummaryComponent } from './fsa-summary.component';
import { FsaTaxpayerDetailsComponent } from './fsa-taxpayer-details.component';
import { FsaComponent } from './fsa.component';

export const fsaRoutes: Routes = [
  {
    path: '',
    component: FsaComponent,
    children: [
      { path: FsaStep.FSA_DETAILS, component: FsaDetailsComponent },
      { path: FsaStep.TAXPAYER_DETAILS, component: FsaTaxpayerDetailsComponent },
      { path: FsaStep.SUMMARY, component: FsaSummaryComponent },
      { path: FsaStep.CONFIRMATION, component: FsaConfirmationComponent },
    ],
  },
];
