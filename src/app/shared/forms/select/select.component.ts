import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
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
import { FormCancelInputAlerts } from '@app/server/actions/form.actions';
import { ModalDismiss } from '@app/server/actions/modal.actions';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { ListDisplayType, ListItemType, type LookupListItem } from '@app/store/lookup-list/lookup-list-item';
import { ModalService } from '@app/store/modal/modal.service';
import { controlChanges } from '../field/control-changes';
import '../field/field-icons';
import { PressDirective } from '../input/press.directive';
import { FieldFormControl } from '../model';
import { clearValidationMessages } from '../validation/clear-validation-messages';
import { fieldMessageId } from '../validation/field-message-id';
import { FieldFormDirective } from '../validation/field-form.directive';

type Options = readonly LookupListItem[];

/** The longest that a closing list may take before the focus returns. */
const CLOSING_TIME = 1000;

let selectCount = 0;

/** Picks one of a list, which opens as a page of its own; the code of the picked entry becomes the value. */
@Component({
  selector: 'tlm-select',
  imports: [FieldFormDirective, IconComponent, InnerHTMLDirective, PressDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './select.component.html',
  styleUrls: ['../field/field.css', './select.component.css'],
})
export class SelectComponent implements OnChanges, OnDestroy {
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

  protected readonly selectedItem = computed(() => this.options().find(({ code }) => code === this.value()) ?? null);
  protected readonly suppressLabel = computed(
    () => !this.permanentLabel() && typeof this.value() === 'string' && this.value() !== '',
  );
  protected readonly canClear = computed(
    () => this.clearIcon() && !this.isDisabled() && this.value() !== null && this.value() !== '',
  );
  protected readonly displayValue = computed(() => {
    const control = this.control();
    return (control instanceof FieldFormControl && control.displayValue) || null;
  });
  protected readonly flag = computed(() => {
    const code = this.value();
    return typeof code === 'string' && code ? `assets/flags/${code.toLowerCase()}.png` : null;
  });
  protected readonly messageId = computed(() => {
    const control = this.control();
    return control && fieldMessageId(control);
  });

  private readonly container = inject(ControlContainer, { optional: true });
  private readonly modal = inject(ModalService);
  private readonly store = inject(Store);
  private readonly actions = inject(Actions);
  private readonly destroyRef = inject(DestroyRef);
  private readonly button = viewChild<ElementRef<HTMLButtonElement>>('button');
  private optionChanges?: Subscription;
  private valueChanges?: Subscription;

  ngOnChanges({ optionList, name, disabled }: SimpleChanges): void {
    if (optionList) this.followOptions(this.optionList());
    if (name) this.bind(this.name());
    if (disabled && typeof disabled.currentValue === 'boolean') this.setDisabled(disabled.currentValue);
  }

  ngOnDestroy(): void {
    this.optionChanges?.unsubscribe();
    this.valueChanges?.unsubscribe();
  }

  protected async open(event: Event): Promise<void> {
    event.stopPropagation();
    const control = this.control();
    if (!control || this.isDisabled() || this.searchListExpanded()) return;
    this.store.dispatch(new FormCancelInputAlerts());
    control.markAsTouched();
    this.searchListExpanded.set(true);
    try {
      const result = await this.modal.openModalList({
        list: this.options(),
        selectedItem: this.selectedItem(),
        componentProps: {
          displayType: this.listDisplayType(),
          searchHint: this.searchHint(),
          listTitle: this.listTitle() ?? '',
        },
      });
      if (result?.selectedItem) this.pick(result.selectedItem, control);
    } finally {
      this.searchListExpanded.set(false);
    }
    // While the list is still on its way out it holds the focus.
    race(this.actions.pipe(ofActionSuccessful(ModalDismiss)), timer(CLOSING_TIME))
      .pipe(take(1), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => {
        this.button()?.nativeElement.focus();
        this.tlmDismissList.emit(true);
      });
  }

  protected clear(): void {
    const control = this.control();
    if (!control) return;
    this.change(control, null);
    control.markAsTouched();
    this.tlmClear.emit();
    this.button()?.nativeElement.focus();
  }

  /** A command row is for the page to act on: the value stays. */
  private pick(item: LookupListItem, control: AbstractControl): void {
    this.tlmSelectItem.emit(item);
    if (item.type !== ListItemType.ACTION) {
      this.change(control, item.code);
    }
  }

  private change(control: AbstractControl, value: string | null): void {
    clearValidationMessages(control);
    control.markAsDirty();
    control.setValue(value, control.updateOn === 'change' ? undefined : { emitEvent: true });
  }

  private followOptions(options: Options | Observable<Options> | null | undefined): void {
    this.optionChanges?.unsubscribe();
    if (isObservable(options)) {
      this.optionChanges = options.subscribe((list) => this.options.set(list ?? []));
    } else {
      this.options.set(options ?? []);
    }
  }

  private bind(name: string): void {
    this.valueChanges?.unsubscribe();
    const control = this.container?.control?.get(name);
    if (!control || control instanceof FormGroup || control instanceof FormArray) return;
    this.control.set(control);
    this.value.set(control.value);
    this.isDisabled.set(control.disabled);
    this.valueChanges = controlChanges(control).subscribe(() => this.follow(control));
  }

  private follow({ value, disabled }: AbstractControl): void {
    this.isDisabled.set(disabled);
    if (value !== this.value()) {
      this.value.set(value);
      this.tlmChange.emit(value);
    }
  }

  private setDisabled(isDisabled: boolean): void {
    if (isDisabled) {
      this.control()?.disable();
    } else {
      this.control()?.enable();
    }
    this.isDisabled.set(isDisabled);
  }
}
