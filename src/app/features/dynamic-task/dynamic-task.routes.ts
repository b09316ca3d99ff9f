import type { Routes } from '@angular/router';
import { DynamicTaskStep } from '@app/store/dynamic-task/dynamic-tasks.selectors';
import { DynamicStepComponent } from './dynamic-step.component';
import { DynamicTaskComponent } from './dynamic-task.component';
import { FlowConfirmationComponent } from './flow-confirmation.component';

export const dynamicTaskRoutes: Routes = [
  {
    path: '',
    component: DynamicTaskComponent,
    children: [
      { path: DynamicTaskStep.CONFIRMATION, component: FlowConfirmationComponent },
      { path: ':stepName', component: DynamicStepComponent },
    ],
  },
];
