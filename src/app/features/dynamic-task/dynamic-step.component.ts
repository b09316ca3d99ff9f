import { ChangeDetectionStrategy, Component, inject, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { blurActiveElement } from '@app/base/helpers';
import { fromStepAddress } from '@app/interaction/flow/step-address';
import { LoadingService } from '@app/interaction/loading/loading.service';
import type { DynamicFormData } from '@app/interaction/server-form';
import { leavesTask, type StepOutcome } from '@app/store/dynamic-task/server-step';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { DynamicFormComponent } from '@app/shared/server-form/dynamic-form.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { DynamicStepFacade } from './dynamic-step.facade';
import { LegacyElectionSnapshotComponent } from './legacy-election-snapshot.component';

/** One step of a task: the server's form and a button for each outcome. */
@Component({
  selector: 'tlm-dynamic-step',
  imports: [
    BannerContainerComponent,
    ButtonComponent,
    DynamicFormComponent,
    FlowStepComponent,
    LegacyElectionSnapshotComponent,
    LoadableDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    <tlm-flow-step
      [name]="stepAddress"
      [headerTemplate]="view.electionOpen ? header : null"
      [bodyTemplate]="body"
      [footerTemplate]="view.electionOpen ? footer : null"
    />
    <ng-template #header>
      <h1 class="T2">{{ view.title }}</h1>
    </ng-template>
    <ng-template #body>
      @if (view.legacySnapshot) {
        <tlm-legacy-election-snapshot [messages]="view.form?.messages?.entries ?? []" />
      } @else {
        <tlm-banner-container [formGroup]="formView()?.parentForm()" />
        <tlm-dynamic-form [form]="view.form" (tlmKeypadEnter)="onKeypadEnter(view.outcomes)" />
      }
    </ng-template>
    <ng-template #footer>
      @for (outcome of view.outcomes; track $index) {
        <tlm-button
          tlmLoadable
          [class]="outcome.type"
          [name]="outcome.type"
          [kind]="$first ? 'boss' : 'manager'"
          (tlmClick)="onOutcome(outcome)"
          >{{ outcome.description }}</tlm-button
        >
      }
    </ng-template>
  `,
})
export class DynamicStepComponent {
  private readonly facade = inject(DynamicStepFacade);
  private readonly loadingService = inject(LoadingService);

  /** Every step has a page of its own. */
  protected readonly stepAddress = inject(ActivatedRoute).snapshot.params['stepName'] as string;
  private readonly stepName = fromStepAddress(this.stepAddress);
  protected readonly viewState = toSignal(this.facade.getStepViewState(this.stepName), { requireSync: true });
  protected readonly formView = viewChild(DynamicFormComponent);

  protected onOutcome(outcome: StepOutcome): void {
    blurActiveElement();
    const form = this.formView();
    if (leavesTask(outcome)) {
      this.send(outcome, {});
      return;
    }
    if (!form) {
      this.send(outcome, {});
    } else if (form.isFormValid()) {
      this.send(outcome, form.getFormData());
    }
    this.facade.updateValidation();
  }

  protected onKeypadEnter(outcomes: readonly StepOutcome[]): void {
    if (outcomes.length === 1) {
      this.onOutcome(outcomes[0]);
    }
  }

  private send(outcome: StepOutcome, data: DynamicFormData): void {
    if (this.facade.isCurrentStep(this.stepName) && !this.loadingService.isLoading) {
      this.facade.onOutcome({ outcome, name: this.stepName, data, navigateToNextStep: true });
    }
  }
}
