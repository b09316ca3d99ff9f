import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { ServerMessage } from '@app/base/types';
import { IconComponent } from '../icon/icon.component';
import { HelpActionFacade } from './explanation-alert';

/** A small round button that shows help texts. Without a text, the page listens to its click. */
@Component({
  selector: 'tlm-help-action',
  imports: [IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <button type="button" [attr.aria-label]="'global.aria.MoreInfo' | translate" (click)="help()">
      <tlm-icon name="help" />
    </button>
  `,
  styles: `
    :host {
      display: inline-block;
      flex: none;
      --size: calc(18px * var(--icon-growth));
      width: var(--size);
      height: var(--size);
      vertical-align: -3px;
    }
    button {
      position: relative;
      display: grid;
      place-items: center;
      width: 100%;
      height: 100%;
      padding: 0;
      border: 0;
      border-radius: 50%;
      background: var(--help-background, var(--muted));
      color: var(--help-color, #fff);
      cursor: pointer;
    }
    button::after {
      content: '';
      position: absolute;
      inset: -13px;
    }
    tlm-icon {
      --icon-size: 13px;
    }
  `,
})
export class HelpActionComponent {
  readonly text = input<string | ServerMessage | readonly ServerMessage[] | null>();

  private readonly facade = inject(HelpActionFacade);

  protected help(): void {
    const text = this.text();
    if (text) {
      this.facade.displayHelpMessages(toMessages(text));
    }
  }
}

function toMessages(text: string | ServerMessage | readonly ServerMessage[]): readonly ServerMessage[] {
  if (typeof text === 'string') {
    return [{ text }];
  }
  return 'text' in text ? [text] : text;
}
