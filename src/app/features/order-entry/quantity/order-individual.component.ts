/*
 * Lets the user enter quantities for single positions or for a whole group, and asks for a new
 * simulation after each valid change. The rows come from the store, while the form holds what is
 * entered; both are compared as text, so that an answer written into the form is not sent back as
 * a change. setUpForm has to run once the row controls exist, for it sets limits, remembers the
 * starting quantities and begins to listen. On leaving, the page waits for a running answer and
 * accepts the quantities before it closes, because the page beneath drops whatever is not
 * accepted.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { type AbstractControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@ngx-translate/core';
import { filter, firstValueFrom } from 'rxjs';
import { blurActiveElement } from '@app/base/helpers';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import { OwnModalPage } from '@app/interaction/modal/own-modal-page';
import type { IndividualAllocationEntry } from '@app/store/order-entry/group-totals';
import { QuantityDistribution } from '@app/store/order-entry/order-entry.types';
import { ORDER_INDIVIDUAL_FORM, toNumber } from '@app/store/order-entry/order-forms';
import { PendingInput } from '@app/shared/forms/binding/pending-input';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { FieldFormArray, FieldFormControl, FormUpdateMode, isFormValid } from '@app/shared/forms/model';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { DialogNameDirective } from '@app/shared/modal/dialog-name.directive';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { AnimationDirective } from '@app/shared/page/animations/animation.directive';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { SpinnerComponent } from '@app/shared/page/time/spinner.component';
import { HideWhenKeypadVisibleDirective } from '@app/shared/page/view/hide-when-keypad-visible.directive';
import { VisibilityChangeDirective } from '@app/shared/page/view/visibility-change.directive';
import { InputTableViewComponent } from '@app/shared/table/input-table-view.component';
import { EstimationDetailsComponent } from '../estimation/estimation-details.component';
import { OrderIndividualFacade } from './order-individual.facade';
import { quantityLimits } from './quantity-limits';

/** Title, quantity and two lines, which every row shows anyway. */
const COMPACT_ENTRIES = 4;

/** The quantity of each position of a group, or of the group as a whole. */
@Component({
  selector: 'tlm-order-individual',
  imports: [
    AddSuffixPipe,
    AmountComponent,
    AnimationDirective,
    ButtonComponent,
    DialogNameDirective,
    EstimationDetailsComponent,
    HideWhenKeypadVisibleDirective,
    InlineFieldErrorComponent,
    InnerHTMLDirective,
    InputComponent,
    InputTableViewComponent,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    ReactiveFormsModule,
    SpinnerComponent,
    StaticBannersComponent,
    StoreFormDirective,
    TranslatePipe,
    VisibilityChangeDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './order-individual.component.html',
  styleUrl: './order-individual.component.css',
})
export class OrderIndividualComponent {
  private readonly facade = inject(OrderIndividualFacade);
  private readonly modalService = inject(ModalService);
  private readonly ownPage = inject(OwnModalPage);
  private readonly pendingInput = inject(PendingInput);
  /**
   * Kept as a field because setUpForm runs outside the injection context, where takeUntilDestroyed
   * has to be given it.
   */
  private readonly destroyRef = inject(DestroyRef);

  protected readonly formPath = ORDER_INDIVIDUAL_FORM;
  /**
   * The array starts empty and gets one control per row. Depending on the distribution, either
   * these controls or groupQuantity make up the entered quantities.
   */
  protected readonly form = new FormGroup(
    {
      allocationQuantities: new FormGroup(
        { groups: new FieldFormArray<AbstractControl>([], 'groups') },
        { updateOn: 'blur' },
      ),
      groupQuantity: new FieldFormControl<number | string>(null, 'groupQuantity', 'orderEntry.label.Quantity', {
        updateOn: FormUpdateMode.BLUR,
      }),
    },
    { updateOn: 'blur' },
  );

  /**
   * Reads the host element; without the read option the query would give the component instance.
   */
  protected readonly headerElement = viewChild.required<IonHeader, ElementRef<Element>>(IonHeader, {
    read: ElementRef,
  });
  /**
   * Undefined as long as no table is rendered, so each use has to allow for that.
   */
  private readonly table = viewChild(InputTableViewComponent);

  protected readonly expanded = signal(false);
  /**
   * True from the accepted tap until the page has closed; it keeps a second tap from accepting and
   * closing again.
   */
  protected readonly dismissing = signal(false);
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });

  /** While an entry is wrong, an answer to the ones before it must not take it off the page. */
  protected readonly entries = linkedSignal<IndividualAllocationEntry[], IndividualAllocationEntry[]>({
    source: () => this.viewState().selectedGroupEntries,
    // The form is no signal: its validity is looked at when new entries arrive, and a corrected
    // field alone does not refresh the list. The first run has no previous value and takes the
    // entries as they are.
    computation: (entries, previous) => (previous?.value.length && this.form.invalid ? previous.value : entries),
  });
  /**
   * One row with five entries is enough; rows of four or fewer have nothing more to show.
   */
  protected readonly canExpand = computed(() =>
    this.entries().some(({ entries }) => (entries?.length ?? 0) > COMPACT_ENTRIES),
  );
  protected readonly isByGroup = computed(
    () => this.viewState().distributionType === QuantityDistribution.GROUP_LEVEL_DISTRIBUTION,
  );

  /** The quantities that the order was last brought in line with. */
  private knownQuantities = '';

  /** The controls of the rows are there. */
  protected setUpForm(): void {
    // Rows and controls are matched by name, not by position: the entry with id 7 sets the limit
    // of the control whose fieldName is '7'. A control without a match gets no upper limit.
    const limits = new Map(this.entries().map(({ id, inputField }) => [String(id), inputField.maxValue]));
    this.groups.controls.forEach((control) => {
      control.setValidators(quantityLimits(0, limits.get((control as FieldFormControl).fieldName ?? '')));
      // Neither the parents nor any listeners are told row by row.
      control.updateValueAndValidity({ onlySelf: true, emitEvent: false });
    });
    // A missing or zero quantity sets no limit on the group field.
    const available = this.viewState().selectedGroupTotal?.actionableQuantity.amount ?? 0;
    if (this.isByGroup() && available > 0) {
      this.form.controls.groupQuantity.setValidators(quantityLimits(0, available));
    }
    this.form.updateValueAndValidity();
    // Remembered before listening starts, so that a value event carrying the same quantities does
    // not cause a simulation.
    this.knownQuantities = this.enteredQuantities();
    this.form.valueChanges.pipe(takeUntilDestroyed(this.destroyRef)).subscribe(() => this.simulateChange());
    if (this.viewState().loading) {
      void this.takeOverRunningAnswer();
    }
  }

  /** A row that is chosen is ordered as a whole until its quantity is changed. */
  protected toggleRow(row: TableViewItem): void {
    const position = row.index ?? 0;
    // A row without an input field cannot be chosen.
    const inputField = row.inputField as IndividualAllocationEntry['inputField'] | null | undefined;
    if (!inputField) {
      return;
    }
    const selected = !row.selected;
    // With a maximum of 80, choosing the row enters 80 and a second tap empties it. Without a
    // maximum the chosen row starts empty.
    const value = selected ? (inputField.maxValue ?? null) : null;
    this.table()?.updateItem({ ...row, selected, inputField: { ...inputField, visible: selected, value } }, position);
    // The same position is used for the table and the form, so both have to keep their rows in the
    // same order.
    const control = this.groups.at(position);
    // Setting a value from code does not make a control dirty, and dismissModal accepts the
    // quantities only of a dirty form.
    control.markAsDirty();
    // Takes effect at once despite the update on blur, and leads to simulateChange by way of the
    // form's value changes.
    control.setValue(value);
  }

  protected toggleExpanded(): void {
    this.expanded.update((expanded) => !expanded);
  }

  protected finishInput(event: Event): void {
    if (event.target instanceof HTMLInputElement) {
      event.preventDefault();
      blurActiveElement();
    }
  }

  protected openValueEstimation(): void {
    void this.modalService.openModalPage({ page: 'ValueEstimation', mode: 'fullscreen' });
  }

  /** The page beneath takes over the total of the last answer, so that one is waited for. */
  protected async dismissModal(): Promise<void> {
    // Comes first, so that the checks below judge the form with the last input in it.
    this.pendingInput.writeThrough();
    if (this.dismissing()) {
      return;
    }
    if (!isFormValid(this.form)) {
      // What is wrong may be far away from the button.
      this.table()?.showRow(this.groups.controls.findIndex(({ invalid }) => invalid));
      return;
    }
    this.dismissing.set(true);
    await this.whenAnswered();
    // A mere look changes nothing.
    if (this.form.dirty) {
      // Must happen before closing, since the page beneath drops unaccepted quantities as soon as
      // this one starts to leave.
      this.facade.acceptQuantities();
    }
    await this.ownPage.close();
    this.dismissing.set(false);
  }

  private get groups(): FieldFormArray<AbstractControl> {
    return this.form.controls.allocationQuantities.controls.groups;
  }

  /** Answers are written into the form too and are no news to the server. */
  private simulateChange(): void {
    // Say 10 is answered and 999 is entered against a limit of 80: it is remembered but not sent.
    // A corrected 20 is sent. Going back to 10 instead sends nothing, because that is what the
    // last answer says.
    const quantities = this.enteredQuantities();
    if (quantities === this.knownQuantities) {
      return;
    }
    this.knownQuantities = quantities;
    if (quantities !== this.answeredQuantities() && isFormValid(this.form)) {
      this.facade.simulateOrderEntry();
    }
  }

  private enteredQuantities(): string {
    // The raw value includes disabled controls; leaving them out would shift the quantities
    // against the rows of the answer.
    const { allocationQuantities, groupQuantity } = this.form.getRawValue();
    return toText(this.isByGroup() ? [groupQuantity] : allocationQuantities.groups);
  }

  private answeredQuantities(): string | null {
    const { loading, failed, selectedGroupEntries, selectedGroupTotal } = this.viewState();
    // While an answer is under way or has failed there is nothing to compare with. Null equals no
    // text, so a valid change is sent in that case.
    if (loading || failed) {
      return null;
    }
    return toText(
      this.isByGroup()
        ? [selectedGroupTotal?.inputQuantity.amount]
        : selectedGroupEntries.map(({ inputField }) => inputField.value),
    );
  }

  /** The page was opened over an estimation that was still running: its quantities belong into the form. */
  private async takeOverRunningAnswer(): Promise<void> {
    await this.whenAnswered();
    // Once the user has changed something, the entry outranks the late answer. The page may also
    // have been closed during the wait.
    if (!this.destroyRef.destroyed && this.form.pristine) {
      this.facade.showAnsweredQuantities();
    }
  }

  private whenAnswered(): Promise<unknown> {
    // The current state comes first, so this resolves without delay when nothing is loading. A
    // loading that ended in failure counts as answered too.
    return firstValueFrom(this.facade.viewState$.pipe(filter(({ loading }) => !loading)));
  }
}

/** An empty field orders as little as a zero. */
function toText(quantities: readonly unknown[]): string {
  // An empty field beside a 5 gives '0,5'. Decimals are written with a point, so the commas only
  // separate, and the order of the quantities counts.
  return quantities.map((quantity) => toNumber(quantity) ?? 0).join();
}
