import { ChangeDetectionStrategy, Component, inject, Injectable, viewChild } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import type { FormGroup } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { createSelector, Store } from '@ngxs/store';
import { map, of, startWith, switchMap } from 'rxjs';
import { OcAgreementState } from '@app/store/order-cancellation/oc-agreement.state';
import {
  OrderCancellationEndpoint,
  OrderCancellationStep,
} from '@app/store/order-cancellation/order-cancellation-wizard';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { FootnoteComponent } from '@app/shared/page/cards/footnote.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { DynamicFormComponent } from '@app/shared/server-form/dynamic-form.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

const getViewState = createSelector(
  [OcAgreementState.getAgreementForm, OcAgreementState.getMessages],
  (agreementForm, messages) => ({
    // Its messages stand above the form already.
    agreementForm: agreementForm && { ...agreementForm, messages: null },
    messages,
    financialInstitution: agreementForm?.financialInstitution as
      { legalName?: string | null; footnote?: string | null } | null | undefined,
  }),
);

@Injectable({ providedIn: 'root' })
export class OrderCancellationAgreementFacade {
  readonly viewState$ = inject(Store).select(getViewState);
}

/** What the participant accepts before the order is cancelled. */
@Component({
  selector: 'tlm-order-cancellation-agreement',
  imports: [
    BannerContainerComponent,
    DynamicFormComponent,
    FlowStepComponent,
    FootnoteComponent,
    StaticBannersComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [canGoOn]="isAccepted$" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ 'transactions.title.CancellationAgreement' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      @let view = viewState();
      <tlm-banner-container />
      <tlm-static-banners [messages]="view.messages" />
      <tlm-dynamic-form [form]="view.agreementForm" />
      @if (view.financialInstitution; as institution) {
        <tlm-footnote [information]="institution.legalName" [bodyMessage]="institution.footnote ?? ''" />
      }
    </ng-template>
  `,
})
export class OrderCancellationAgreementComponent {
  protected readonly step = OrderCancellationStep.AGREEMENT;
  protected readonly viewState = toSignal(inject(OrderCancellationAgreementFacade).viewState$, { requireSync: true });

  private readonly formView = viewChild(DynamicFormComponent);
  protected readonly isAccepted$ = toObservable(this.formView).pipe(
    switchMap((view) => {
      const form = view?.parentForm();
      return form
        ? form.valueChanges.pipe(
            startWith(null),
            map(() => this.isAccepted(form)),
          )
        : of(false);
    }),
  );

  /** The first box of the field decides, whatever else it asks. */
  private isAccepted(form: FormGroup): boolean {
    const [section] = Object.keys(this.viewState().agreementForm?.sections ?? {});
    const value: unknown = form.get([section, OrderCancellationEndpoint.ACCEPT_FORM_CONDITIONS])?.value;
    return Array.isArray(value) && value[0] != null && value[0] !== false;
  }
}
