import type { Routes } from '@angular/router';
import { FinalStep } from '@app/store/final/final-flow.state';
import { CompletedAllSetComponent } from './completed-all-set.component';
import { FinalComponent } from './final.component';
import { TaxFormsTerminalComponent } from './tax-forms-terminal.component';

export const finalRoutes: Routes = [
  {
    path: '',
    component: FinalComponent,
    children: [
      { path: FinalStep.ALL_SET, component: CompletedAllSetComponent },
      { path: FinalStep.TAX_FORMS_TERMINAL, component: TaxFormsTerminalComponent },
    ],
  },
];
