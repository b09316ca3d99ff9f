import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslateParser, TranslatePipe, TranslateService } from '@ngx-translate/core';
import { merge } from 'rxjs';
import { formatted } from '@app/base/formatting';
import { tableOf } from '@app/base/types';
import { VectorAnimationComponent } from '../animations/vector-animation.component';
import { InnerHTMLDirective } from '../html/inner-html.directive';
import { MessageComponent } from './message.component';

/** What a full-page notice shows of a login message. */
export interface NotificationMessage {
  severity?: string | null;
  header?: string | null;
  title?: string | null;
  text?: string | null;
  parameters?: readonly unknown[] | null;
}

/** Whatever is not listed only informs. */
const severityIcons: Partial<Record<string, string>> = tableOf({
  ERROR: 'alert-circle',
  CRITICAL: 'alert-circle',
  SEVERE: 'alert-circle',
  WARNING: 'warning',
});
const severityAnimations: Partial<Record<string, string>> = tableOf({
  ERROR: 'error-cross',
  CRITICAL: 'critical-roadblock',
  INFORMATION: 'info-exclamation',
  WARNING: 'warning-exclamation',
});

/** The body of a full-page notice, under a moving picture of its severity. */
@Component({
  selector: 'tlm-notification-content',
  imports: [InnerHTMLDirective, MessageComponent, TranslatePipe, VectorAnimationComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (message(); as message) {
      <div class="picture">
        @if (animation(); as animation) {
          <tlm-vector-animation [path]="animation" />
        }
      </div>
      @if (message.header; as header) {
        <tlm-message [class]="headerIcon()" [icon]="headerIcon()" [text]="header" />
      }
      @if (message.title; as title) {
        <h1 class="T2" [tlmInnerHTML]="title | translate"></h1>
      }
      @if (message.text) {
        <div class="P1" [tlmInnerHTML]="shownText()"></div>
      }
    }
  `,
  styles: `
    .picture {
      display: grid;
      place-items: center;
      min-height: 136px;
      margin-block-end: 24px;
      background: url('/assets/bg/notification.svg') center / contain no-repeat;
    }
    tlm-vector-animation {
      width: 88px;
      height: 88px;
    }
    .alert-circle {
      --message-icon-color: var(--danger);
    }
    .warning {
      --message-icon-color: var(--warning);
    }
    h1 {
      margin-block: 16px 8px;
    }
  `,
})
export class NotificationContentComponent {
  readonly message = input<NotificationMessage | null>();

  protected readonly headerIcon = computed(() => severityIcons[this.message()?.severity ?? ''] ?? 'information-circle');
  protected readonly animation = computed(() => {
    const name = severityAnimations[this.message()?.severity ?? ''];
    return name && `assets/animations/${name}.json`;
  });
  /** A text of the server that is no translation key takes the parameters too. */
  protected readonly shownText = computed(() => {
    this.languageChange();
    const { text, parameters } = this.message() ?? {};
    const args = parameters?.map((parameter) => formatted(parameter, { dateStyle: 'long' }));
    const translated: string = text ? this.translateService.instant(text, { args }) : '';
    return translated === text ? this.parser.interpolate(translated, { args }) : translated;
  });

  private readonly translateService = inject(TranslateService);
  private readonly parser = inject(TranslateParser);
  private readonly languageChange = toSignal(
    merge(this.translateService.onLangChange, this.translateService.onTranslationChange),
  );
}
