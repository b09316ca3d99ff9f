import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { severityNameOf } from '@app/base/messages';
import type { ServerMessage } from '@app/base/types';
import { MessagesOnScreen } from '@app/server/errors/messages-on-screen';
import { AnimationDirective } from '../animations/animation.directive';
import { InnerHTMLDirective } from '../html/inner-html.directive';
import { IconComponent } from '../icon/icon.component';
import { AddSuffixPipe } from '../pipes/add-suffix.pipe';

/** A server message in one line of text, as it stands under a field. */
@Component({
  selector: 'tlm-widget-message',
  imports: [AddSuffixPipe, AnimationDirective, IconComponent, InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (message(); as message) {
      <div class="row" [class]="severity()?.toLowerCase()" tlmAnimation="slideWithZoom">
        @if (severity(); as severity) {
          <tlm-icon [name]="'assets/icons/' + severity.toLowerCase() + '.svg'" />
        }
        <p class="text-place">
          @if (severity(); as severity) {
            <b>{{ 'global.label.MessageType' | addSuffix: severity | translate }}: </b>
          }
          <span [tlmInnerHTML]="message.text && (message.text | translate)"></span>
        </p>
      </div>
    }
  `,
  styles: `
    .row {
      display: flex;
      gap: 6px;
      font-size: 0.875rem;
      line-height: 1.25rem;
      color: var(--text);
    }
    .error,
    .severe {
      color: var(--danger);
    }
    .warning {
      color: var(--warning);
    }
    .info {
      color: var(--info);
    }
    .confirmation {
      color: var(--success);
    }
    tlm-icon {
      --icon-size: 18px;
      margin-block-start: calc((1.25rem - 1em) / 2);
    }
    p {
      min-width: 0;
      overflow-wrap: break-word;
    }
  `,
})
export class WidgetMessageComponent {
  readonly message = input<ServerMessage | null>();

  /** A message of no known severity shows its text alone. */
  protected readonly severity = computed(() => severityNameOf(this.message()));

  constructor() {
    inject(MessagesOnScreen).add(this.message);
  }
}
