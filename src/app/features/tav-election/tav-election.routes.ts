/*
 * Ties each step of the election to the component that shows it, with all steps as children of one
 * frame. The router keeps the parent while it moves between children, so the frame's constructor,
 * which starts the flow, doesn't run again at each step.
 */
import type { Routes } from '@angular/router';
import { TavElectionStep } from '@app/store/tav-election/tav-election-wizard';
import { TavElectionConfirmationComponent } from './tav-election-confirmation.component';
import { TavElectionInstrumentListComponent } from './tav-election-instrument-list.component';
import { TavElectionIntroductionComponent } from './tav-election-introduction.component';
import { TavElectionPaymentMethodListComponent } from './tav-election-payment-method-list.component';
import { TavElectionStartComponent } from './tav-election-start.component';
import { TavElectionSummaryComponent } from './tav-election-summary.component';
import { TavElectionComponent } from './tav-election.component';

/**
 * The paths come from TavElectionStep, so a renamed step value changes its route too. REVIEW and
 * SUMMARY are two addresses for the same component.
 */
export const tavElectionRoutes: Routes = [
  {
    path: '',
    component: TavElectionComponent,
    children: [
      { path: TavElectionStep.START, component: TavElectionStartComponent },
      { path: TavElectionStep.INTRODUCTION, component: TavElectionIntroductionComponent },
      { path: TavElectionStep.REVIEW, component: TavElectionSummaryComponent },
      { path: TavElectionStep.INSTRUMENT, component: TavElectionInstrumentListComponent },
      { path: TavElectionStep.PAYMENT_METHOD, component: TavElectionPaymentMethodListComponent },
      { path: TavElectionStep.SUMMARY, component: TavElectionSummaryComponent },
      { path: TavElectionStep.CONFIRMATION, component: TavElectionConfirmationComponent },
    ],
  },
];
