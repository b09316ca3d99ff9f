/*
 * Edits the total quantity of an order and keeps the rest of the order in step with it. Totals
 * that reach the store under the form path come back through the facade to takeTotal, which
 * decides whether position quantities are cleared and a new simulation is requested.
 * prevTotalQuantity is the hinge: a total equal to it counts as dealt with, so it is set ahead of
 * writes that must set nothing off. While the page of individual quantities is open, a flag on the
 * facade shuts these streams, and its total is taken over in one go when it closes.
 */
import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { combineLatest, distinctUntilChanged, filter, map } from 'rxjs';
import { blurActiveElement } from '@app/base/helpers';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import type { GroupTotalItem } from '@app/store/order-entry/group-totals';
import { OrderEntryStep } from '@app/store/order-entry/order-entry-wizard';
import { QuantityDistribution } from '@app/store/order-entry/order-entry.types';
import { ORDER_QUANTITY_FORM, toNumber } from '@app/store/order-entry/order-forms';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { FieldFormControl, formValidity$, FormUpdateMode, isFormValid } from '@app/shared/forms/model';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { MessageComponent } from '@app/shared/page/messages/message.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { EstimationDetailsComponent } from '../estimation/estimation-details.component';
import { OrderEntryOrderQuantityFacade } from './order-entry-order-quantity.facade';
import { quantityLimits } from './quantity-limits';
import { QuantityGroupListComponent } from './quantity-group-list.component';

/** How much is ordered: as one total, by groups of positions, or position by position. */
@Component({
  selector: 'tlm-order-entry-order-quantity',
  imports: [
    BannerContainerComponent,
    ButtonComponent,
    EstimationDetailsComponent,
    FlowStepComponent,
    InlineFieldErrorComponent,
    InputComponent,
    MessageComponent,
    QuantityGroupListComponent,
    ReactiveFormsModule,
    StaticBannersComponent,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './order-entry-order-quantity.component.html',
  styleUrl: './order-entry-order-quantity.component.css',
})
export class OrderEntryOrderQuantityComponent {
  /**
   * Provided in root, so the facade and its modal flag outlive this component; the flag has to be
   * false again whenever the individual page is gone.
   */
  private readonly facade = inject(OrderEntryOrderQuantityFacade);
  private readonly modalService = inject(ModalService);

  protected readonly step = OrderEntryStep.ORDER_QUANTITY;
  protected readonly distribution = QuantityDistribution;
  protected readonly formPath = ORDER_QUANTITY_FORM;
  /**
   * Partial on purpose of the type: a distribution without an entry here yields undefined, so
   * there is no label for it.
   */
  protected readonly infoMessageLabels: Partial<Record<QuantityDistribution, string>> = {
    [QuantityDistribution.FIFO_DISTRIBUTION]: 'orderEntry.info.FifoDistribution',
    [QuantityDistribution.GROUP_LEVEL_DISTRIBUTION]: 'orderEntry.info.AutomaticDistributionRule',
    [QuantityDistribution.DISTRIBUTION_NOT_ENFORCED]: 'orderEntry.info.ChooseIndividualAllocations',
  };
  /**
   * The value changes on blur, not on each key. The required rule is only the start: the first
   * figures from the store replace it with required plus limits.
   */
  protected readonly form = new FormGroup(
    {
      totalQuantity: new FieldFormControl<number | string>(null, 'totalQuantity', 'orderEntry.label.OrderQuantity', {
        updateOn: FormUpdateMode.BLUR,
        validators: Validators.required,
      }),
    },
    { updateOn: 'blur' },
  );
  /** What is being typed counts too, or the button would need a tap to appear and another one to work. */
  protected readonly canGoOn$ = combineLatest([
    this.facade.isStepValid$,
    this.facade.isOrderAllowed$,
    formValidity$(this.form),
  ]).pipe(
    map(([isStepValid, isAllowed, isEntryValid]) => (this.form.disabled ? isStepValid : isAllowed && isEntryValid)),
    distinctUntilChanged(),
  );

  /**
   * requireSync throws unless a value is there on subscribing; a store selection delivers its
   * current state at once.
   */
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  /**
   * statusChanges tells only of later changes, so the present status is given as the first value.
   * As a signal it lets showsEstimate react to the form.
   */
  private readonly formStatus = toSignal(this.form.statusChanges, { initialValue: this.form.status });

  /** Figures stand only beside the quantity that they are about. */
  protected readonly showsEstimate = computed(() => {
    const view = this.viewState();
    // An invalid entry hides the figures, except after a failed loading, when they stay whatever
    // the field holds.
    const isAboutQuantity = this.formStatus() !== 'INVALID' || !!view?.hasFailed;
    return !!view?.shouldShowEstimatedFooter && !this.facade.isOrderIndividualModalOpen() && isAboutQuantity;
  });

  /** The last total that the order was brought in line with; none until the page shows the one entered before. */
  private prevTotalQuantity: number | null = null;

  constructor() {
    // The map builds a new object for each state, so the two fields are compared one by one; by
    // reference every state change would set the validators again.
    this.facade.viewState$
      .pipe(
        filter(() => !this.facade.isOrderIndividualModalOpen()),
        map((view) => ({ max: view.groupActionableQuantityAmount, decimals: view.maxOrderQuantityDecimals })),
        distinctUntilChanged((one, other) => one.max === other.max && one.decimals === other.decimals),
        takeUntilDestroyed(),
      )
      .subscribe(({ max, decimals }) => this.addMaxActionableAmountFormValidator(max, decimals));
    this.followTotals();
    this.showCompanyForm();
    // Only the status INVALID leads to a reset. A disabled form has the status DISABLED and is
    // left as it is.
    inject(DestroyRef).onDestroy(() => {
      if (this.form.status === 'INVALID') {
        this.facade.resetForm();
      }
    });
  }

  /** Leaving the field commits what was typed. */
  protected onFinishInput(event: Event): void {
    // Other targets, such as a button, keep their default behaviour. For an input, giving up the
    // focus is what makes the form take the value, as it updates on blur.
    if (event.target instanceof HTMLInputElement) {
      event.preventDefault();
      blurActiveElement();
    }
  }

  protected selectAllQuantity(): void {
    this.facade.selectAllQuantity();
  }

  protected async selectGroupQuantity(list: readonly LookupListItem[]): Promise<void> {
    const result = await this.modalService.openModalList({
      list,
      componentProps: { listTitle: 'orderEntry.title.SelectGroupQuantity', showSelection: false },
    });
    // Closing the list without a choice leaves this empty and changes nothing, whereas a choice
    // without an amount is written as 0.
    const quantity = result?.selectedItem?.primaryValue as { amount?: number } | null | undefined;
    if (quantity) {
      // The same choice again takes the place of what was entered position by position.
      this.prevTotalQuantity = 0;
      // With 100 entered before and 100 chosen again, takeTotal now compares 100 with 0 instead of
      // 100 with 100, so it goes on to clear the positions and simulate.
      this.facade.updateOrderQuantityForm(quantity.amount ?? 0);
    }
  }

  protected openValueEstimation(): void {
    void this.modalService.openModalPage({ page: 'ValueEstimation', mode: 'fullscreen' });
  }

  protected async openIndividualModal(groupTotal: GroupTotalItem): Promise<void> {
    // The group has to be selected before the page opens, because that page reads the selected
    // group from the store.
    this.facade.selectGroupTotal(groupTotal);
    try {
      const modal = await this.modalService.openModalPage({ page: 'OrderIndividual', mode: 'fullscreen' });
      this.facade.isOrderIndividualModalOpen.set(true);
      // The total is taken over as soon as the page starts to leave, so the page beneath is up to
      // date while it comes into view. If opening fails, the finally block still ends with the
      // flag lowered.
      await modal.onWillDismiss();
      this.takeOverIndividualTotal();
      await modal.onDidDismiss();
    } finally {
      // On its way out the page may still have committed what was being typed.
      this.takeOverIndividualTotal();
    }
  }

  /** That of the accepted quantities, or the one from before. */
  private takeOverIndividualTotal(): void {
    // Both facade streams skip what happens while the flag is up, so the writes below do not come
    // back to takeTotal as a new entry.
    this.facade.isOrderIndividualModalOpen.set(true);
    // Comes before the total is read; otherwise quantities that were not accepted would still be
    // part of it.
    this.facade.dropUnacceptedQuantities();
    const total = this.facade.getTotalQuantity();
    const { totalQuantity } = this.form.controls;
    // If 50 was ordered and nothing is left, the field counts as untouched again. With 0 or null
    // before, its state is kept.
    if (total === 0 && this.prevTotalQuantity) {
      totalQuantity.markAsPristine();
    }
    this.prevTotalQuantity = total;
    this.facade.updateOrderQuantityForm(total);
    totalQuantity.updateValueAndValidity({ emitEvent: true });
    this.facade.isOrderIndividualModalOpen.set(false);
  }

  protected submitForm(): void {
    // Dispatched for an invalid form too; only the submission depends on the check that follows.
    this.facade.updateValidation(this.formPath);
    if (isFormValid(this.form)) {
      this.facade.submitStep();
    }
  }

  /** A new total takes the place of what was entered position by position; one that the server answered with does not. */
  private followTotals(): void {
    // A dispatched action is announced before its handlers run, so the total is known before the
    // form value changes. If the server answers 120, prevTotalQuantity is 120 when takeTotal
    // receives 120, and the answer neither clears positions nor asks for another simulation.
    this.facade.answeredTotal$.pipe(takeUntilDestroyed()).subscribe((total) => (this.prevTotalQuantity = total));
    this.facade.onSuccessUpdateFormValue$.pipe(takeUntilDestroyed()).subscribe((total) => this.takeTotal(total));
  }

  private takeTotal(total: number): void {
    // Traced from null: 100 is simulated but keeps the positions, since it was entered before the
    // page was shown. A following 150 clears them and simulates, and a 0 clears them without
    // simulating. A total that breaks the limits does neither, yet is remembered.
    if (total === this.prevTotalQuantity) {
      return;
    }
    const isNew = this.prevTotalQuantity !== null;
    this.prevTotalQuantity = total;
    // Validity is worked out anew here because isFormValid is asked right after.
    this.form.controls.totalQuantity.updateValueAndValidity({ emitEvent: true });
    const canSimulate = total > 0 && isFormValid(this.form);
    if (isNew && (total === 0 || canSimulate)) {
      this.facade.clearIndividualOrderQuantities();
    }
    if (canSimulate) {
      this.facade.simulateOrderEntry();
    }
  }

  private addMaxActionableAmountFormValidator(max: number | null | undefined, decimals: number): void {
    const { totalQuantity } = this.form.controls;
    // Two decimals give 1e-2, so 0.01 is the smallest quantity; no decimals give 1e-0, which is 1.
    const smallest = toNumber(`1e-${decimals}`);
    // setValidators replaces the whole set, so required has to be listed again. The new rules take
    // effect only with the next validity update, hence the call below.
    totalQuantity.setValidators([Validators.required, quantityLimits(smallest, max)]);
    totalQuantity.updateValueAndValidity({ emitEvent: true });
  }

  /** Only what the company wanted to be read before the page was opened. */
  private showCompanyForm(): void {
    // A snapshot read once, while the page is being constructed. Null opens nothing.
    const companyTransactionForm = this.facade.getCompanyInjectedForm();
    if (companyTransactionForm) {
      void this.modalService.openModalPage({
        page: 'CompanyTransaction',
        mode: 'sheet',
        componentProps: { companyTransactionForm },
      });
    }
  }
}
