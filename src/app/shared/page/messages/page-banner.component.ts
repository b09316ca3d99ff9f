import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { severityNameOf } from '@app/base/messages';
import { tableOf } from '@app/base/types';
import type { ServerMessage } from '@app/base/types';
import { MessagesOnScreen } from '@app/server/errors/messages-on-screen';
import { InnerHTMLDirective } from '../html/inner-html.directive';
import { IconComponent } from '../icon/icon.component';
import { AddSuffixPipe } from '../pipes/add-suffix.pipe';

const severityIcons: Partial<Record<string, string>> = tableOf({
  ERROR: 'assets/icons/error-banner-icon.svg',
  WARNING: 'assets/icons/warning-banner-icon.svg',
  INFO: 'assets/icons/info-banner-icon.svg',
  CONFIRMATION: 'assets/icons/confirmation-banner-icon.svg',
});

/** One server message as a card. It never removes itself: its owner does. */
@Component({
  selector: 'tlm-page-banner',
  imports: [AddSuffixPipe, IconComponent, InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './page-banner.component.html',
  styleUrl: './page-banner.component.css',
})
export class PageBannerComponent {
  readonly message = input<ServerMessage | null>();
  /** Translation keys of errors that the banner lists. */
  readonly errors = input<readonly string[] | null>();
  readonly category = input<string | readonly string[] | null>();
  readonly dismissible = input(true);
  readonly showTitle = input(true);
  readonly tlmClose = output<true>();

  private readonly isOpened = signal(false);

  protected readonly severity = computed(() => severityNameOf(this.message()) ?? '');
  protected readonly icon = computed(() => severityIcons[this.severity()]);
  protected readonly isExpanded = computed(() => this.isOpened() || !!this.errors()?.length);

  constructor() {
    inject(MessagesOnScreen).add(this.message);
  }

  /** A tap on a link or button in the text is meant for that alone. */
  protected toggle(event: Event): void {
    if (!(event.target as Element).closest('a, button, input')) {
      this.isOpened.update((isOpened) => !isOpened);
    }
  }

  protected close(event: Event): void {
    event.preventDefault();
    event.stopPropagation();
    this.tlmClose.emit(true);
  }
}
