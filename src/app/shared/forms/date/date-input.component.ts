import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import type { AbstractControl } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { calendarOutline } from 'ionicons/icons';
import { AddYears, ToShortDateString, ToTimeless } from '@app/base/formatting';
import { type ModalDismissedMarker, ModalService } from '@app/interaction/modal/modal.service';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { bundleIcons } from '@app/shared/page/icon/icon-pictures';
import { controlChanges } from '../field/control-changes';
import { FieldFrameComponent } from '../field/field-frame.component';
import { MaskedFieldComponent } from '../field/masked-field.component';
import { FieldFormControl } from '../model';
import { clearValidationMessages } from '../validation/clear-validation-messages';

bundleIcons({ calendarOutline });

/** A cleared field counts as worked on only after the page has taken the change. */
const CLEARED_DELAY = 100;

/** Comes with the picked day; null after the field was cleared. */
export type DateChange = CustomEvent<{ value: Date }> | null;

/** A day, picked on a page of its own. Its value is that day's local midnight. */
@Component({
  selector: 'tlm-date-input',
  imports: [FieldFrameComponent, IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './date-input.component.html',
  styleUrls: ['../field/field.css', './date-input.component.css'],
})
export class DateInputComponent extends MaskedFieldComponent<DateChange> {
  /** The picker offers to clear the field; else it can only be left. */
  readonly showClear = input(true);
  readonly min = input<Date | null>();
  /** Without one, ten years from now. */
  readonly max = input<Date | null>();
  readonly placeholder = input<string | null>();
  readonly presentationMode = input('date');
  /** The picker shows wheels; else a calendar. */
  readonly preferWheel = input(true);

  protected readonly datePickerOpened = signal(false);
  protected readonly isDisabled = signal(false);
  private readonly selectedDate = signal<Date | null>(null);

  protected readonly day = computed(() => ToShortDateString(this.selectedDate()));

  private readonly latestDay = AddYears(new Date(), 10);
  private readonly modalService = inject(ModalService);

  override updateFormControl(name: string): void {
    super.updateFormControl(name);
    const control = this.formControl();
    if (control) {
      this.follow(control);
      this.subscriptions.add(controlChanges(control).subscribe(() => this.follow(control)));
    }
  }

  protected async openDatePicker(): Promise<void> {
    if (this.datePickerOpened()) {
      return;
    }
    this.datePickerOpened.set(true);
    try {
      const picked = await this.pickDay();
      if (picked instanceof Date) {
        this.takeDay(ToTimeless(picked));
      } else if (picked?.dismissed && this.showClear()) {
        this.clear();
      }
    } finally {
      this.datePickerOpened.set(false);
    }
  }

  /** Gives the day, a marker when the picker was closed without one, nothing of use when the field keeps what it has. */
  private pickDay(): Promise<Date | Partial<ModalDismissedMarker> | undefined> {
    const max = this.max() ?? this.latestDay;
    const now = new Date();
    return this.modalService.openForResult({
      page: 'DatePicker',
      mode: 'sheet',
      cssClass: 'no-rounded-corners light-background',
      componentProps: {
        label: this.label(),
        value: this.selectedDate() ?? (max < now ? max : now),
        isDayHidden: !this.selectedDate() && !!this.shownDisplayValue(),
        showClear: this.showClear(),
        min: this.min(),
        max,
        disabled: this.isDisabled(),
        presentationMode: this.presentationMode(),
        preferWheel: this.preferWheel(),
      },
    });
  }

  /** A picked day is not marked as an error before the form is checked as a whole. */
  private takeDay(day: Date): void {
    const control = this.formControl();
    const current: unknown = control?.value;
    const isReplaceable = current === null || current === undefined || current instanceof Date;
    if (!control || !isReplaceable || current?.getTime() === day.getTime()) {
      return;
    }
    control.markAsPristine({ onlySelf: true });
    this.change(control, day);
    this.tlmChange.emit(new CustomEvent('tlmChange', { detail: { value: day } }));
  }

  private clear(): void {
    const control = this.formControl();
    if (control && (control.value !== null || this.shownDisplayValue())) {
      this.change(control, null);
      setTimeout(() => {
        control.markAsDirty({ onlySelf: true });
        control.markAsTouched({ onlySelf: true });
        // The value stays, but now its error may show.
        control.setErrors(control.errors);
      }, CLEARED_DELAY);
    }
    this.tlmChange.emit(null);
  }

  /** The masked text goes first: a required field without it and without a day is not valid. */
  private change(control: AbstractControl, day: Date | null): void {
    this.ownDisplayValue.set(null);
    if (control instanceof FieldFormControl) {
      control.displayValue = null;
    }
    clearValidationMessages(control);
    control.setValue(day, control.updateOn === 'change' ? undefined : { emitEvent: true });
  }

  private follow({ value, disabled }: AbstractControl): void {
    this.isDisabled.set(disabled);
    this.selectedDate.set(value instanceof Date ? value : null);
  }
}
