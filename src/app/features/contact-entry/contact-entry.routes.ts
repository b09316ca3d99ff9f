import type { Routes } from '@angular/router';
import { ContactEntryStep } from '@app/store/contact-data/contact-entry-step';
import { ContactEntryConfirmationComponent } from './contact-entry-confirmation.component';
import { ContactEntryContactAddressDataComponent } from './contact-entry-data.component';
import { ContactEntryComponent } from './contact-entry.component';

export const contactEntryRoutes: Routes = [
  {
    path: '',
    component: ContactEntryComponent,
    children: [
      { path: ContactEntryStep.CONTACT_DATA, component: ContactEntryContactAddressDataComponent },
      { path: ContactEntryStep.ADDRESS_DATA, component: ContactEntryContactAddressDataComponent },
      { path: ContactEntryStep.CONFIRMATION, component: ContactEntryConfirmationComponent },
    ],
  },
];
