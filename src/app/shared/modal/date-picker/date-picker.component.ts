import {
  ChangeDetectionStrategy,
  Component,
  computed,
  CUSTOM_ELEMENTS_SCHEMA,
  ElementRef,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { defineCustomElement as defineDatetime } from '@ionic/core/components/ion-datetime.js';
import { TranslatePipe } from '@ngx-translate/core';
import { AddYears } from '@app/base/formatting';
import { OwnModalPage } from '@app/interaction/modal/own-modal-page';
import { ButtonComponent } from '../../page/button/button.component';
import { DatePickerFacade } from './date-picker.facade';
import { DialogNameDirective } from '../dialog-name.directive';
import { readDayText, toDayText } from './day-text';

// The toolkit's own wrapper would bring this heavy element into every start.
defineDatetime();

/** So many pixels hold a day, a month and a year side by side. */
const leastWidth = 200;

let pickerCount = 0;

/** The page on which a day is picked. It closes with that day, or without one when the other button is pressed. */
@Component({
  selector: 'tlm-date-picker',
  imports: [ButtonComponent, DialogNameDirective, IonContent, IonHeader, TranslatePipe],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './date-picker.component.html',
  styleUrl: './date-picker.component.css',
})
export class DatePickerComponent {
  readonly id = input(`tlm-date-picker-${pickerCount++}`);
  /** What the day is picked for, as screen readers announce the page. */
  readonly label = input<string | null>();
  /** The button that closes without a day then says that it clears the field. */
  readonly showClear = input(false);
  readonly disabled = input<boolean | null>();
  readonly value = input<Date | null>();
  /** The field hides its day, of which the start value says nothing: "Done" without a turn of a wheel keeps it. */
  readonly isDayHidden = input(false);
  readonly min = input<Date | null>();
  readonly max = input<Date | null>();
  /** Wheels; else a calendar. */
  readonly preferWheel = input(true);
  readonly mode = input<'ios' | 'md'>('ios');
  readonly presentationMode = input('date');

  protected readonly locale = toSignal(inject(DatePickerFacade).locale$);
  protected readonly valueText = computed(() => toDayText(this.value()));
  protected readonly minText = computed(() => toDayText(this.min()));
  protected readonly maxText = computed(() => toDayText(this.max()) ?? this.latestDay);

  protected isTurned = false;
  private readonly latestDay = toDayText(AddYears(new Date(), 10));
  private readonly ownPage = inject(OwnModalPage);
  private readonly picker = viewChild<ElementRef<HTMLIonDatetimeElement>>('picker');

  protected async takeDay(): Promise<void> {
    const picker = this.picker()?.nativeElement;
    if (!picker || !this.showsDay(picker)) {
      return;
    }
    if (this.isDayHidden() && !this.isTurned) {
      await this.close({ isKept: true });
      return;
    }
    // The day that the wheels show becomes the picker's value only now.
    await picker.confirm();
    await this.close(picker.value ? readDayText(String(picker.value)) : null);
  }

  /** A day that lies out of view is brought into it first; a picker without room shows none at all. */
  private showsDay(picker: HTMLElement): boolean {
    const day = picker.shadowRoot?.querySelector('.calendar-day-active');
    const { top = 0, height = 0 } = day?.getBoundingClientRect() ?? {};
    const view = picker.closest('ion-content')?.getBoundingClientRect();
    const middle = top + height / 2;
    if (height && view && (middle < view.top || middle > view.bottom)) {
      day?.scrollIntoView({ block: 'center' });
      return false;
    }
    return picker.clientWidth >= leastWidth && picker.clientHeight > 0;
  }

  protected async close(day: Date | { isKept: true } | null): Promise<void> {
    await this.ownPage.close(day);
  }
}
