/*
 * Lets the user choose the accounts and payment options of an order and tells the server of
 * changes to them. A form change is numbered, held for a short delay and then passed to the
 * facade, unless it has been settled meanwhile or equals the value handled last. Submitting
 * suspends this path: it waits until the server has answered to the present choice and then either
 * submits the step or gives the form back. The counters and the last handled value are what both
 * paths share.
 */
import { afterNextRender, ChangeDetectionStrategy, Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { delay, filter, map } from 'rxjs';
import { blurActiveElement } from '@app/base/helpers';
import type { PaymentMethod } from '@app/base/enums';
import { Equals } from '@app/base/types';
import { ListItemType, type LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import { OrderEntryStep } from '@app/store/order-entry/order-entry-wizard';
import { ACCOUNTS_FORM } from '@app/store/order-entry/order-forms';
import { AccountSelectComponent } from '@app/shared/forms/account-select/account-select.component';
import { PendingInput } from '@app/shared/forms/binding/pending-input';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { FieldFormControl } from '@app/shared/forms/model';
import { RadioGroupComponent } from '@app/shared/forms/radio-group/radio-group.component';
import { HelpActionComponent } from '@app/shared/page/cards/help-action.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { OrderEntryAccountSelectionFacade } from './order-entry-account-selection.facade';

/** The time after a change in which the server is not yet asked about it. */
const CHANGE_DELAY = 300;

/** Where the shares and the money of the order go. */
@Component({
  selector: 'tlm-order-entry-account-selection',
  imports: [
    AccountSelectComponent,
    FlowStepComponent,
    HelpActionComponent,
    InnerHTMLDirective,
    RadioGroupComponent,
    ReactiveFormsModule,
    StaticBannersComponent,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './order-entry-account-selection.component.html',
  styleUrl: './order-entry-account-selection.component.css',
})
export class OrderEntryAccountSelectionComponent {
  protected readonly facade = inject(OrderEntryAccountSelectionFacade);
  private readonly modalService = inject(ModalService);
  private readonly pendingInput = inject(PendingInput);

  protected readonly step = OrderEntryStep.ACCOUNTS;
  protected readonly formPath = ACCOUNTS_FORM;
  protected readonly accountsForm = new FormGroup({
    cashAccountId: new FieldFormControl<string>('', 'cashAccountId'),
    depotAccountId: new FieldFormControl<string>('', 'depotAccountId'),
    checkPaymentOption: new FieldFormControl<PaymentMethod>(null, 'checkPaymentOption'),
    paymentMethodOption: new FieldFormControl<PaymentMethod>(null, 'paymentMethodOption'),
  });
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });

  /**
   * Starts as an object with none of the form's four keys, so that the first real value counts as
   * different.
   */
  private handledValue: unknown = {};
  /**
   * Counts the emissions of the form, including those that are later filtered out, so that a
   * number tells whether a change came before or after a settlement.
   */
  private changeCount = 0;
  /** Changes up to this one need no request of their own; all of them while the wizard moves on. */
  private settledCount = 0;

  constructor() {
    // Value and number are taken before the delay, at the moment of the change. Taken afterwards,
    // a change still waiting during a settlement would get a higher number and slip through. The
    // delay doesn't merge changes: two quick ones both arrive here, and the filter decides about
    // each on its own.
    this.accountsForm.valueChanges
      .pipe(
        map(() => ({ value: this.accountsForm.getRawValue(), count: ++this.changeCount })),
        delay(CHANGE_DELAY),
        filter(({ value, count }) => count > this.settledCount && !Equals(value, this.handledValue)),
        takeUntilDestroyed(),
      )
      .subscribe(({ value }) => this.handleChange(value));
    // Runs after the constructor has finished, so the subscription above already hears of form
    // changes that follow from the check.
    afterNextRender(() => this.facade.checkPreselectedAccounts());
    // The facade and the store outlive this component, so the form state would otherwise still be
    // there at the next visit.
    inject(DestroyRef).onDestroy(() => this.facade.resetForm());
  }

  protected onUsChecksChange({ type }: LookupListItem): void {
    if (type === ListItemType.ACTION) {
      this.facade.addBankAccount();
    }
  }

  protected showModal(): void {
    // The stream itself is handed over, not a snapshot of its value.
    const componentProps = { info$: this.facade.info$ };
    void this.modalService.openModalPage({ page: 'InfoList', mode: 'sheet', componentProps });
  }

  /** The server reviews what it was last told of, so it hears of the newest choice first. */
  protected submitForm(): void {
    // Infinity marks a submission that is still under way, so a second press does nothing.
    if (this.settledCount === Infinity || !this.facade.isStepDataValid()) {
      return;
    }
    blurActiveElement();
    // Input that is still held back has to be written before the facade compares the choice in the
    // store with the one the server has answered to.
    this.pendingInput.writeThrough();
    // No number is greater than Infinity, so changes that are waiting or still to come send no
    // request of their own during the submission.
    this.settledCount = Infinity;
    this.facade.startSubmit();
    this.facade.awaitAnswerToChoice().subscribe({
      next: () => {
        // Settling comes first in both outcomes. Without it the count would stay at Infinity, and
        // later edits and presses would be ignored.
        this.settle();
        // The last answer may have left something to choose.
        if (this.facade.isStepDataValid()) {
          this.facade.submitStep();
        } else {
          this.facade.stopSubmit();
        }
      },
      error: () => {
        this.settle();
        this.facade.stopSubmit();
      },
    });
  }

  /**
   * The value is remembered before the request goes out, so an equal value that follows is not
   * sent again. An empty or null cash account skips the warning, but the distribution is still
   * requested.
   */
  private handleChange(value: { cashAccountId?: string | null }): void {
    this.handledValue = value;
    if (value.cashAccountId) {
      this.facade.sendCashAccountWarningAndDistribution(value.cashAccountId, this.accountsForm);
    }
    // A failure has been reported, and the next press asks again.
    this.facade.requestOrderEntryDistribution().subscribe({ error: () => undefined });
  }

  /**
   * Ends the suspension and treats what the form holds now as handled. With five changes so far
   * the limit falls from Infinity to 5: change 4, if still in its delay, is dropped, while change
   * 6 passes if its value differs.
   */
  private settle(): void {
    this.settledCount = this.changeCount;
    this.handledValue = this.accountsForm.getRawValue();
  }
}
