/*
 * Lets the participant choose how the tax is paid. The methods and the selected type come from the
 * store; a choice is dispatched to the store and returns as the selected code, so the component
 * keeps no selection of its own. Whether the step may be left is a separate stream given to the
 * flow step. A button opens a modal page that explains the methods.
 */
import { ChangeDetectionStrategy, Component, computed, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { createModelSelector, Store } from '@ngxs/store';
import { ModalService } from '@app/interaction/modal/modal.service';
import {
  TavElectionPaymentMethodsState as State,
  TavElectionSelectTransactionType,
} from '@app/store/tav-election/tav-election-payment-methods.state';
import { TavElectionStep } from '@app/store/tav-election/tav-election-wizard';
import { ChoiceListComponent } from '@app/shared/forms/choice/choice-list.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { MessageComponent } from '@app/shared/page/messages/message.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/**
 * The validity of the step and the explanations are not part of this view; the facade offers them
 * as streams of their own.
 */
const getViewState = createModelSelector({
  paymentMethods: State.getPaymentMethods,
  selectedTransactionType: State.getSelectedTransactionType,
  messages: State.getMessages,
});

@Injectable({ providedIn: 'root' })
export class TavElectionPaymentMethodFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);
  /**
   * Passed to the flow step as an observable, not as a signal value.
   */
  readonly isStepValid$ = this.store.select(State.isPaymentMethodListStepValid);
  readonly paymentMethodInfo$ = this.store.select(State.getPaymentMethodInfo);

  /**
   * Expects the transactionType of a method, not its index in the list; the template does the
   * translation.
   */
  selectPaymentMethod(transactionType: string): void {
    this.store.dispatch(new TavElectionSelectTransactionType(transactionType));
  }
}

/** The choice that the election is about: how the tax is paid. */
@Component({
  selector: 'tlm-tav-election-payment-method-list',
  imports: [
    BannerContainerComponent,
    ButtonComponent,
    ChoiceListComponent,
    FlowStepComponent,
    MessageComponent,
    StaticBannersComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    <tlm-flow-step [name]="step" [canGoOn]="facade.isStepValid$" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ 'tavElections.title.TavTransactionType' | translate }}</h1>
      <p class="subtitle">{{ 'tavElections.text.TavTransactionTypeSubtitle' | translate }}</p>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container />
      <tlm-static-banners [messages]="view.messages" />
      @if (choices().length) {
        <tlm-choice-list
          name="payment-method"
          [choices]="choices()"
          [selectedCode]="view.selectedTransactionType"
          (tlmChoose)="facade.selectPaymentMethod(choices()[$event].code)"
        />
        <tlm-button kind="worker" icon="chevron-forward" (tlmClick)="explainMethods()">{{
          'tavElections.button.TavTransactionTypeDescription' | translate
        }}</tlm-button>
      } @else if (!view.messages?.length) {
        <tlm-message text="global.error.ApplicationError" />
      }
    </ng-template>
  `,
  styles: `
    .subtitle {
      margin-block-start: 8px;
      color: var(--on-dark-muted);
    }
  `,
})
export class TavElectionPaymentMethodListComponent {
  protected readonly facade = inject(TavElectionPaymentMethodFacade);
  private readonly modalService = inject(ModalService);

  protected readonly step = TavElectionStep.PAYMENT_METHOD;
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  /**
   * Keeps the order of paymentMethods, because the choice list reports an index and the template
   * looks up the code at that index. Choosing the second row emits 1, and choices()[1].code is
   * dispatched. Null methods become an empty list; then the template shows the general error,
   * unless there are messages that already say something.
   */
  protected readonly choices = computed(() =>
    (this.viewState().paymentMethods ?? []).map(({ transactionType, name, companyDefault }) => ({
      code: transactionType,
      title: name,
      subtitle: companyDefault ? 'tavElections.info.CompanyDefault' : null,
    })),
  );

  protected explainMethods(): void {
    // Hands over the observable and not its current value, so the opened page can follow later
    // changes.
    const componentProps = { info$: this.facade.paymentMethodInfo$ };
    // The promise is dropped on purpose, as nothing here waits for the modal page.
    void this.modalService.openModalPage({ page: 'InfoList', mode: 'card', componentProps });
  }
}
