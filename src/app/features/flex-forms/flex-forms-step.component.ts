import { ChangeDetectionStrategy, Component, computed, inject, viewChild } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { of, switchMap } from 'rxjs';
import { blurActiveElement } from '@app/base/helpers';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { fromStepAddress } from '@app/interaction/flow/step-address';
import { LoadingService } from '@app/interaction/loading/loading.service';
import type { StepOutcome } from '@app/store/dynamic-task/server-step';
import { formValidity$ } from '@app/shared/forms/model';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { DynamicFormComponent } from '@app/shared/server-form/dynamic-form.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { FlexFormsStepFacade, type FlexFormsStepViewState } from './flex-forms-step.facade';

/** One step of a flexible form: a header, a body to fill in and the ways to go on. */
@Component({
  selector: 'tlm-flex-forms-step',
  imports: [
    BannerContainerComponent,
    ButtonComponent,
    DynamicFormComponent,
    FlowStepComponent,
    InnerHTMLDirective,
    LoadableDirective,
    StaticBannersComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './flex-forms-step.component.html',
  styles: `
    .note {
      padding-block: 4px;
      text-align: center;
    }
  `,
})
export class FlexFormsStepComponent {
  private readonly facade = inject(FlexFormsStepFacade);
  private readonly flowFacade = inject(FlowFacade);
  private readonly loadingService = inject(LoadingService);

  /** Every step has a page of its own. */
  protected readonly stepAddress = inject(ActivatedRoute).snapshot.params['stepName'] as string;
  private readonly stepName = fromStepAddress(this.stepAddress);
  protected readonly viewState = toSignal(this.facade.getStepViewState(this.stepName), { requireSync: true });
  protected readonly headerOptions = { textClasses: 'header-template' };

  private readonly bodyForm = viewChild<DynamicFormComponent>('bodyForm');
  private readonly footerForm = viewChild<DynamicFormComponent>('footerForm');
  protected readonly bodyGroup = computed(() => this.bodyForm()?.parentForm());
  /** A step without a body to fill in can always be sent. */
  protected readonly canSend = toSignal(
    toObservable(this.bodyGroup).pipe(switchMap((group) => (group ? formValidity$(group) : of(true)))),
    { initialValue: false },
  );

  /** An option button goes back with its own code, and shows the loading. */
  protected onOutcomeActionClicked(outcome: StepOutcome, code?: string | number): void {
    if (this.loadingService.isLoading || !this.flowFacade.takesPress({ name: this.stepAddress })) {
      return;
    }
    const target = code === undefined ? outcome.type : `option-button${code}`;
    // Fields shown in both forms are filled in above; the lower one only adds the pressed option.
    const data = { ...this.footerForm()?.getFormData(), ...this.bodyForm()?.getFormData() };
    this.facade.executeOutcome(outcome, this.stepName, data, target);
  }

  protected onOption(outcomes: readonly StepOutcome[], code: string | number): void {
    if (outcomes.length) {
      this.onOutcomeActionClicked(outcomes[0], code);
    } else {
      this.onClose();
    }
  }

  protected onKeypadEnter({ footerTemplate, outcomes }: FlexFormsStepViewState): void {
    blurActiveElement();
    if (!footerTemplate && outcomes.length === 1 && this.canSend()) {
      this.onOutcomeActionClicked(outcomes[0]);
    }
  }

  protected onClose(): void {
    this.facade.closeFlexFormsFlow(this.stepName);
  }
}
