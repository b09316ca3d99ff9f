import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InnerHTMLDirective } from '../html/inner-html.directive';
import { IconComponent } from '../icon/icon.component';

/** An icon followed by a text. */
@Component({
  selector: 'tlm-message',
  imports: [IconComponent, InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (icon(); as icon) {
      <tlm-icon [name]="icon" />
    }
    <span [class]="textClass()" [tlmInnerHTML]="(text() || '') && (text() || '' | translate)"></span>
  `,
  styles: `
    :host {
      display: flex;
      gap: 12px;
      align-items: flex-start;
    }
    tlm-icon {
      --icon-size: 24px;
      margin-block-start: max(0px, (1.375rem - 1em) / 2);
      color: var(--message-icon-color, var(--info));
    }
    span {
      min-width: 0;
      overflow-wrap: break-word;
    }
  `,
})
export class MessageComponent {
  readonly text = input<string | null>();
  readonly icon = input<string | null>('information-circle');
  readonly textClass = input('V2');
}
