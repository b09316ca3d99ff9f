import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { DynamicTaskStep, getStepForm, getStepTitle } from '@app/store/dynamic-task/dynamic-tasks.selectors';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { DynamicFormComponent } from '@app/shared/server-form/dynamic-form.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/** The last page of a task with several steps. */
@Component({
  selector: 'tlm-flow-confirmation',
  imports: [ButtonComponent, DynamicFormComponent, FlowStepComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (form(); as form) {
      <tlm-flow-step class="transparent-footer" [name]="name" [headerTemplate]="header" [footerTemplate]="footer" />
      <ng-template #header>
        <h1 [class]="form.sections ? 'visually-hidden' : 'T2'">{{ title() }}</h1>
        <tlm-dynamic-form [form]="form" [options]="options" />
      </ng-template>
      <ng-template #footer>
        <tlm-button kind="manager" [inverted]="true" (tlmClick)="close()">{{
          'global.button.Close' | translate
        }}</tlm-button>
      </ng-template>
    }
  `,
})
export class FlowConfirmationComponent {
  private readonly flowFacade = inject(FlowFacade);
  private readonly store = inject(Store);

  protected readonly name = DynamicTaskStep.CONFIRMATION;
  protected readonly options = { textClasses: 'confirmation-step' };
  protected readonly form = toSignal(this.store.select(getStepForm(this.name)));
  protected readonly title = toSignal(this.store.select(getStepTitle(this.name)));

  protected close(): void {
    void this.flowFacade.exit();
  }
}
