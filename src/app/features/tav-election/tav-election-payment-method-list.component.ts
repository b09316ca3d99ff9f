import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { createModelSelector, Store } from '@ngxs/store';
import { ChoiceRowComponent } from '@app/shared/forms/choice/choice-row.component';
import { RadioComponent } from '@app/shared/forms/radio/radio.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { MessageComponent } from '@app/shared/page/messages/message.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { TavElectionPaymentMethodsState as State } from '@app/store/tav-election/tav-election-payment-methods.state';
import { TavElectionStep } from '@app/store/tav-election/tav-election-step';
import { TavElectionSelectTransactionType } from '@app/store/tav-election/tav-election.actions';
import type { TaxWithholdingMethod } from '@app/store/tav-election/tav-election.types';
import { ModalService } from '@app/interaction/modal/modal.service';

const getViewState = createModelSelector({
  paymentMethods: State.getPaymentMethods,
  selectedTransactionType: State.getSelectedTransactionType,
  messages: State.getMessages,
});

@Injectable({ providedIn: 'root' })
export class TavElectionPaymentMethodFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);
  readonly isStepValid$ = this.store.select(State.isPaymentMethodListStepValid);
  readonly paymentMethodInfo$ = this.store.select(State.getPaymentMethodInfo);

  selectPaymentMethod({ transactionType }: TaxWithholdingMethod): void {
    this.store.dispatch(new TavElectionSelectTransactionType(transactionType));
  }
}

/** The choice that the election is about: how the tax is paid. */
@Component({
  selector: 'tlm-tav-election-payment-method-list',
  imports: [
    BannerContainerComponent,
    ButtonComponent,
    ChoiceRowComponent,
    FlowStepComponent,
    MessageComponent,
    RadioComponent,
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
      @if (view.paymentMethods?.length) {
        <div class="choices card">
          @for (method of view.paymentMethods; track method.transactionType) {
            <tlm-choice-row
              class="marker-item"
              [title]="method.name"
              [subtitle]="method.companyDefault ? 'tavElections.info.CompanyDefault' : null"
            >
              <tlm-radio
                name="payment-method"
                [value]="method.transactionType"
                [checked]="method.transactionType === view.selectedTransactionType"
                (tlmChange)="facade.selectPaymentMethod(method)"
              />
            </tlm-choice-row>
          }
        </div>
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
    .choices {
      padding-inline: 20px;
    }
    tlm-choice-row + tlm-choice-row {
      border-block-start: 0.5px solid rgba(18, 38, 58, 0.16);
    }
  `,
})
export class TavElectionPaymentMethodListComponent {
  protected readonly facade = inject(TavElectionPaymentMethodFacade);
  private readonly modalService = inject(ModalService);

  protected readonly step = TavElectionStep.PAYMENT_METHOD;
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });

  protected explainMethods(): void {
    const componentProps = { info$: this.facade.paymentMethodInfo$ };
    void this.modalService.openModalPage({ page: 'InfoList', mode: 'card', componentProps });
  }
}
