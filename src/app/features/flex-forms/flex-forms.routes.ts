import type { Routes } from '@angular/router';
import { FlexFormsStepComponent } from './flex-forms-step.component';
import { FlexFormsComponent } from './flex-forms.component';

export const flexFormsRoutes: Routes = [
  { path: '', component: FlexFormsComponent, children: [{ path: ':stepName', component: FlexFormsStepComponent }] },
];
