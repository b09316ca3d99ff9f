import { computed, Directive, inject, InjectionToken, type ValueProvider, viewChild } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { Store, type ActionDef } from '@ngxs/store';
import { of, switchMap } from 'rxjs';
import { stillEntered } from '@app/server/errors/still-entered';
import { tellOwnError } from '@app/server/errors/tell-own-error';
import { FLOW_MAIN_TARGET } from '@app/interaction/flow/flow.facade';
import { LoadingService } from '@app/interaction/loading/loading.service';
import type { DynamicFormData } from '@app/interaction/server-form';
import { FlowCashAccountNext } from '@app/store/cash-account/cash-account-flow.state';
import type { CashAccountDetailsState } from '@app/store/cash-account/cash-account-forms.states';
import { FormFacade } from '@app/shared/forms/form.facade';
import { formValidity$ } from '@app/shared/forms/model';
import { DynamicFormComponent } from '@app/shared/server-form/dynamic-form.component';

interface FormStep {
  /** Name of the step. */
  step: string;
  /** Translation keys. */
  title: string;
  subtitle?: string;
  state: Pick<typeof CashAccountDetailsState, 'getDynamicForm' | 'getMessages'>;
  /** Brings the server the values and fetches the next form. */
  request: ActionDef<[DynamicFormData]>;
}

const FORM_STEP = new InjectionToken<FormStep>('FORM_STEP');

/** Tells a page which step it is. */
export const provideFormStep = (useValue: FormStep): ValueProvider => ({ provide: FORM_STEP, useValue });

/** A step whose form the server describes. It moves on once the server has taken the values. */
@Directive()
export abstract class CashAccountFormPage {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);
  private readonly formFacade = inject(FormFacade);

  protected readonly formOptions = { handleDescriptionAsHint: true };
  protected readonly config = inject(FORM_STEP);
  protected readonly form = this.store.selectSignal(this.config.state.getDynamicForm);
  protected readonly messages = this.store.selectSignal(this.config.state.getMessages);
  private readonly formView = viewChild(DynamicFormComponent);
  protected readonly parentForm = computed(() => this.formView()?.parentForm());
  protected readonly isValid$ = toObservable(this.parentForm).pipe(
    switchMap((form) => (form ? formValidity$(form) : of(false))),
  );

  protected submit(): void {
    const view = this.formView();
    this.formFacade.updateFormValidation();
    if (!view?.isFormValid()) {
      return;
    }
    const { request } = this.config;
    const isUnchanged = stillEntered(() => view.getFormData());
    this.loadingService.dispatch(new request(view.getFormData()), { target: FLOW_MAIN_TARGET }).subscribe({
      next: () => isUnchanged() && this.store.dispatch(new FlowCashAccountNext()),
      error: (error) => tellOwnError(this.store, error),
    });
  }
}
