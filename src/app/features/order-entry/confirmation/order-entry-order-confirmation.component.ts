/*
 * Shows the result of a submitted order as the last step of the wizard. The facade's view state
 * feeds the header, where the first match decides the heading: a payment form brings the saved
 * title and a button to pay, then comes the server's own title, then a skeleton while loading, and
 * otherwise the plain saved title. Text, messages and order summary are drawn independently of
 * that choice. Paying opens a modal, feedback goes through the facade, and closing leaves through
 * the flow.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { ModalService } from '@app/interaction/modal/modal.service';
import type { DynamicForm } from '@app/interaction/server-form';
import { OrderEntryStep } from '@app/store/order-entry/order-entry-wizard';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { UserSurveyWidgetComponent } from '@app/shared/page/cards/user-survey-widget.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { OrderConfirmationFacade } from './order-confirmation.facade';
import { TransactionDetailsWidgetComponent } from './transaction-details-widget.component';

/** The order is with the server: its number, what is still to be paid, and the way out. */
@Component({
  selector: 'tlm-order-entry-order-confirmation',
  imports: [
    ButtonComponent,
    FlowStepComponent,
    IconComponent,
    InnerHTMLDirective,
    StaticBannersComponent,
    TransactionDetailsWidgetComponent,
    TranslatePipe,
    UserSurveyWidgetComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step class="transparent-footer" [name]="step" [headerTemplate]="header" [footerTemplate]="footer" />
    <ng-template #header>
      @let details = viewState().confirmationDetails;
      <tlm-icon name="assets/icons/confirmation-icon.svg" />
      @if (details?.paymentInstructionForm; as form) {
        <h1 class="T2">{{ 'orderEntry.label.OrderSaved' | translate }}</h1>
        <tlm-button kind="boss" (tlmClick)="openModal(form)">{{
          'orderEntry.button.PayOptionCosts' | translate
        }}</tlm-button>
      } @else if (details?.confirmation?.title; as title) {
        <h1 class="T2">{{ title }}</h1>
      } @else if (viewState().isLoading) {
        <div class="skeleton inverted"></div>
      } @else {
        <!-- The order is placed, whatever became of its confirmation. -->
        <h1 class="T2">{{ 'orderEntry.label.OrderSaved' | translate }}</h1>
      }
      @if (details?.confirmation?.text; as text) {
        <p class="text" [tlmInnerHTML]="text"></p>
      }
      <tlm-static-banners [messages]="details?.messages?.entries" />
      <tlm-transaction-details-widget [summary]="details?.summary" />
      <tlm-user-survey-widget displayMode="prominent" (tlmRequestFeedback)="onGiveFeedbackClick()" />
    </ng-template>
    <ng-template #footer>
      <tlm-button kind="manager" [inverted]="true" (tlmClick)="onClose()">{{
        'orderEntry.button.TradeConfirmationCloseButton' | translate
      }}</tlm-button>
    </ng-template>
  `,
  styles: `
    tlm-icon {
      --icon-size: 72px;
      display: block;
      margin-block: 40px 28px;
    }
    .skeleton {
      width: 80%;
      height: 4rem;
    }
    .text {
      margin-block-start: 8px;
      color: var(--on-dark-muted);
    }
    tlm-static-banners {
      margin-block-start: 16px;
    }
    tlm-user-survey-widget {
      --card-background: rgba(255, 255, 255, 0.08);
      --text: var(--on-dark);
      --muted: var(--on-dark-muted);
      --ink: var(--on-dark);
      --shadow-card: none;
    }
  `,
})
export class OrderEntryOrderConfirmationComponent {
  private readonly facade = inject(OrderConfirmationFacade);
  private readonly flowFacade = inject(FlowFacade);
  private readonly modalService = inject(ModalService);

  protected readonly step = OrderEntryStep.CONFIRMATION;
  /**
   * The details may be missing while they load or when they could not be had, so the template
   * reads them with optional chaining. The view state itself is there from the start: requireSync
   * makes toSignal throw if the store doesn't emit on subscription.
   */
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });

  /**
   * Takes the form from the template, where the button exists only inside the branch that has
   * found one, so no null check is needed here. The key in componentProps has to match the input
   * name of the modal component.
   */
  protected openModal(transactionPaymentForm: DynamicForm): void {
    void this.modalService.openModalPage({
      page: 'CashPayment',
      mode: 'card',
      componentProps: { transactionPaymentForm },
    });
  }

  /**
   * The survey is started by a store action, so nothing about the order is passed along from here.
   */
  protected onGiveFeedbackClick(): void {
    this.facade.handleSurveyRequest();
  }

  /**
   * Leaves by way of the flow and not by a route of its own, so the wizard can end its state
   * together with the page. The result is discarded on purpose with void, as nothing here follows
   * the exit.
   */
  protected onClose(): void {
    void this.flowFacade.exit();
  }
}
