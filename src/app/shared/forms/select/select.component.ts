/*
 * Binds a button and a modal list to one control of the surrounding form. The control is looked up
 * by name, and its value and disabled state are mirrored into signals from which the shown entry,
 * label and clear button are computed. A pick or a clear writes to the control, pushes the form
 * through to the store and only then reports; changes from elsewhere are reported as they arrive.
 * Both ways end in the same comparison with the last reported value, which keeps one change from
 * being announced twice.
 */
import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  type DoCheck,
  ElementRef,
  inject,
  input,
  type OnChanges,
  type OnDestroy,
  output,
  signal,
  type SimpleChanges,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type AbstractControl, ControlContainer, FormArray, FormGroup } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { Actions, ofActionSuccessful, Store } from '@ngxs/store';
import { isObservable, type Observable, race, type Subscription, take, timer } from 'rxjs';
import { keepDigitsTogether } from '@app/base/text/mask';
import { FormCancelInputAlerts } from '@app/interaction/form/form.actions';
import { ListDisplayType, ListItemType, type LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { ModalDismiss } from '@app/interaction/modal/modal.actions';
import { ModalService } from '@app/interaction/modal/modal.service';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { StoreFormDirective } from '../binding/store-form.directive';
import { isSameCode } from '../choice/is-same-code';
import { controlChanges } from '../field/control-changes';
import { FieldFrameComponent } from '../field/field-frame.component';
import { FieldFormControl, findControl, isEmpty } from '../model';
import { clearValidationMessages } from '../validation/clear-validation-messages';
import { fieldMessageId } from '../validation/field-message-id';

type Code = string | number;
type Options = readonly LookupListItem<Code>[];

/** The longest that a closing list may take before it counts as gone. */
const CLOSING_TIME = 1000;

let selectCount = 0;

/** Picks one of a list, which opens as a page of its own; the code of the picked entry becomes the value. */
@Component({
  selector: 'tlm-select',
  imports: [FieldFrameComponent, IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './select.component.html',
  styleUrls: ['../field/field.css', './select.component.css'],
})
export class SelectComponent implements OnChanges, DoCheck, OnDestroy {
  readonly id = input(`tlm-select-${selectCount++}`);
  readonly name = input.required<string>();
  readonly optionList = input<Options | Observable<Options> | null>();
  readonly listDisplayType = input<ListDisplayType>(ListDisplayType.SEARCH);
  readonly listTitle = input<string | null>();
  readonly searchHint = input('');
  readonly label = input<string | null>();
  /** Once something is chosen, a label that is not permanent gives way to it. */
  readonly permanentLabel = input(true);
  readonly hint = input<string | null>();
  readonly disabled = input<boolean | null>();
  readonly clearIcon = input(false, { transform: booleanAttribute });
  readonly utilIcon = input<string | null>();
  readonly utilIconLabel = input<string | null>();
  /** The store path of the form. */
  readonly path = input<string | null>();
  /** Stands inside another field and shows a country by its flag and calling code. */
  readonly isChildSelect = input(false);

  /** Comes, like the picked entry, once the form and its copy in the store hold the value. */
  readonly tlmChange = output<unknown>();
  readonly tlmSelectItem = output<LookupListItem>();
  readonly tlmClear = output<void>();
  readonly tlmClickUtilIcon = output<Event>();
  /** Comes after the list has closed. */
  readonly tlmDismissList = output<true>();

  protected readonly control = signal<AbstractControl | null>(null);
  protected readonly searchListExpanded = signal(false);
  protected readonly isDisabled = signal(false);
  private readonly options = signal<Options>([]);
  private readonly value = signal<unknown>(null);

  /**
   * Null as long as no option matches, for example while the list is still loading; it is found by
   * itself once the options arrive.
   */
  protected readonly selectedItem = computed(
    () => this.options().find(({ code }) => isSameCode(code, this.value())) ?? null,
  );
  protected readonly subtitle = computed(() => keepDigitsTogether(this.selectedItem()?.subtitle ?? ''));
  private readonly hasValue = computed(() => !isEmpty(this.value()));
  protected readonly suppressLabel = computed(() => !this.permanentLabel() && this.hasValue());
  protected readonly canClear = computed(() => this.clearIcon() && !this.isDisabled() && this.hasValue());
  protected readonly displayValue = computed(() => {
    const control = this.control();
    return (control instanceof FieldFormControl && control.displayValue) || null;
  });
  /**
   * A code 'CH' gives assets/flags/ch.png; a numeric code has no flag.
   */
  protected readonly flag = computed(() => {
    const code = this.value();
    return typeof code === 'string' && code ? `assets/flags/${code.toLowerCase()}.png` : null;
  });
  protected readonly buttonId = computed(() => `${this.id()}-btn`);
  protected readonly messageId = computed(() => {
    const control = this.control();
    return control && fieldMessageId(control);
  });

  private readonly container = inject(ControlContainer, { optional: true });
  private readonly storeForm = inject(StoreFormDirective, { optional: true });
  private readonly modalService = inject(ModalService);
  private readonly store = inject(Store);
  private readonly actions = inject(Actions);
  private readonly destroyRef = inject(DestroyRef);
  private readonly button = viewChild<ElementRef<HTMLButtonElement>>('button');
  private optionChanges?: Subscription;
  private valueChanges?: Subscription;
  /**
   * The value that listeners know already: the one found when binding, or the last one emitted.
   */
  private reportedValue: unknown;
  /**
   * True while change writes to the control, so that follow updates the signals but leaves the
   * reporting to the caller.
   */
  private isPicking = false;

  /**
   * The order matters: setDisabled acts on the control that bind has found, so the name comes
   * first. A disabled input of null or undefined leaves the state to the form.
   */
  ngOnChanges({ optionList, name, disabled }: SimpleChanges): void {
    if (optionList) {
      this.followOptions(this.optionList());
    }
    if (name) {
      this.bind(this.name());
    }
    if (disabled && typeof disabled.currentValue === 'boolean') {
      this.setDisabled(disabled.currentValue);
    }
  }

  /** A page may exchange its form, or a control of it, under a field that stays. */
  ngDoCheck(): void {
    // This runs with every check of the parent, so it ends at once while the same control is still
    // in place.
    const control = findControl(this.container?.control, this.name());
    if (!control || control === this.control()) {
      return;
    }
    this.bind(this.name());
    // The disabled input has not changed and ngOnChanges will not run for it, so the new control
    // has to be given the state here.
    const isDisabled = this.disabled();
    if (typeof isDisabled === 'boolean') {
      this.setDisabled(isDisabled);
    }
  }

  ngOnDestroy(): void {
    this.optionChanges?.unsubscribe();
    this.valueChanges?.unsubscribe();
  }

  protected async open(event: Event): Promise<void> {
    event.stopPropagation();
    const control = this.control();
    // The expanded flag also stops a second press from opening another list over the first.
    if (!control || this.isDisabled() || this.searchListExpanded()) {
      return;
    }
    this.store.dispatch(new FormCancelInputAlerts());
    control.markAsTouched();
    this.searchListExpanded.set(true);
    try {
      const result = await this.modalService.openModalList({
        list: this.options() as readonly LookupListItem[],
        selectedItem: this.selectedItem() as LookupListItem | null,
        componentProps: {
          displayType: this.listDisplayType(),
          searchHint: this.searchHint(),
          listTitle: this.listTitle() ?? '',
        },
      });
      // A list that was closed without a choice brings no item, and the value stays as it is.
      if (result?.selectedItem) {
        this.pick(result.selectedItem, control);
      }
    } finally {
      // Also reached when the modal call fails; with the flag left on, the guard above would
      // refuse every later opening.
      this.searchListExpanded.set(false);
    }
    // At once: by the time the list is gone, the participant may be typing in the next field.
    this.button()?.nativeElement.focus();
    // Whichever comes first counts, the dismissal or the time limit of 1000 ms, and take(1) lets
    // only one event out. If the field is destroyed before that, nothing is emitted.
    race(this.actions.pipe(ofActionSuccessful(ModalDismiss)), timer(CLOSING_TIME))
      .pipe(take(1), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.tlmDismissList.emit(true));
  }

  /**
   * Clearing '2' emits null through tlmChange and then tlmClear; with the value already null, only
   * tlmClear comes.
   */
  protected clear(): void {
    const control = this.control();
    if (!control) {
      return;
    }
    this.change(control, null);
    this.report();
    control.markAsTouched();
    this.tlmClear.emit();
    this.button()?.nativeElement.focus();
  }

  /** A command row is for the page to act on: the value stays. */
  private pick(item: LookupListItem, control: AbstractControl): void {
    if (item.type !== ListItemType.ACTION) {
      this.change(control, item.code);
    }
    // The item goes out before the value. For a command the value has not moved, so report
    // normally finds nothing to emit.
    this.tlmSelectItem.emit(item);
    this.report();
  }

  /**
   * Writes a value without announcing it; the caller has to call report afterwards.
   */
  private change(control: AbstractControl, value: Code | null): void {
    clearValidationMessages(control);
    control.markAsDirty();
    this.isPicking = true;
    control.setValue(value, control.updateOn === 'change' ? undefined : { emitEvent: true });
    // Has to happen before isPicking is released and report runs, or a listener of tlmChange could
    // still read the previous value from the store.
    this.storeForm?.writeThrough();
    this.isPicking = false;
  }

  private followOptions(options: Options | Observable<Options> | null | undefined): void {
    // Ends the earlier source first, as a late list from it would otherwise replace the new
    // options.
    this.optionChanges?.unsubscribe();
    if (isObservable(options)) {
      this.optionChanges = options.subscribe((list) => this.options.set(list ?? []));
    } else {
      this.options.set(options ?? []);
    }
  }

  private bind(name: string): void {
    this.valueChanges?.unsubscribe();
    const control = findControl(this.container?.control, name);
    // Groups and arrays hold no single code, so they are not bound and an earlier control stays in
    // place.
    if (!control || control instanceof FormGroup || control instanceof FormArray) {
      return;
    }
    this.control.set(control);
    this.value.set(control.value);
    // The value found here counts as known: binding to a control that holds '1' emits no
    // tlmChange.
    this.reportedValue = control.value;
    this.isDisabled.set(control.disabled);
    this.valueChanges = controlChanges(control).subscribe(() => this.follow(control));
  }

  private follow({ value, disabled }: AbstractControl): void {
    this.isDisabled.set(disabled);
    this.value.set(value);
    if (!this.isPicking) {
      this.report();
    }
  }

  /**
   * Compares strictly, so going from 1 to '1' is reported, while a second '1' is not.
   */
  private report(): void {
    const value = this.value();
    if (value !== this.reportedValue) {
      // Noted before emitting, so a listener that sets the same value again does not set off
      // another event.
      this.reportedValue = value;
      this.tlmChange.emit(value);
    }
  }

  private setDisabled(isDisabled: boolean): void {
    if (isDisabled) {
      this.control()?.disable();
    } else {
      this.control()?.enable();
    }
    // Set by hand as well, so the button follows the input even while no control is bound.
    this.isDisabled.set(isDisabled);
  }
}
