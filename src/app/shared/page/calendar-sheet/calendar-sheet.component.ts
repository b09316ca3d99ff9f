import { ChangeDetectionStrategy, Component, computed, input, output, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { FormatMonthYear, ToTimeless } from '@app/base/formatting';
import type { CalendarEvent } from '@app/interaction/display/calendar-event';
import { WidgetCardButtonArea, WidgetCardComponent } from '../cards/widget-card.component';
import { IconComponent } from '../icon/icon.component';
import { FormattedPipe } from '../pipes/formatted.pipe';
import { LoadingFailedComponent } from '../templates/loading-failed.component';

/** One dated event, drawn like a sheet torn off a calendar. */
@Component({
  selector: 'tlm-calendar-sheet',
  imports: [FormattedPipe, IconComponent, LoadingFailedComponent, TranslatePipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './calendar-sheet.component.html',
  styleUrl: './calendar-sheet.component.css',
})
export class CalendarSheetComponent {
  readonly event = input<CalendarEvent | null>();
  readonly headerText = input<string | null>();
  readonly footerText = input<string | null>();
  /** The sheet takes the colour of the plan it stands on. */
  readonly inverted = input(false);
  /** The sheet leads to a page of its own. */
  readonly detail = input(false);
  /** Shows the day in large figures in place of an icon. */
  readonly bigDate = input(true);
  readonly loadingFailed = input<boolean | null>();
  readonly tlmClick = output<Event>();

  protected readonly eventDay = computed(() => this.event()?.date.getDate());
  protected readonly eventMonthYear = computed(() => FormatMonthYear(this.event()?.date));
  /** Some events come with a time of day, which says nothing to the participant. */
  protected readonly eventDate = computed(() => ToTimeless(this.event()?.date));
  protected readonly eventIconPath = computed(() => {
    const type = this.event()?.type;
    return type ? `assets/icons/event-${type.toLowerCase()}.svg` : null;
  });
  protected readonly buttonArea = computed(() =>
    this.detail() && this.headerText() ? WidgetCardButtonArea.FULL : WidgetCardButtonArea.NONE,
  );
  protected readonly fullDescription = signal(false);

  protected onDescriptionClick(): void {
    if (!this.detail()) {
      this.fullDescription.set(true);
    }
  }
}
