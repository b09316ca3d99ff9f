import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { IconComponent } from '../icon/icon.component';
import { FootnoteFacade } from './explanation-alert';

/** A line of information that explains itself when it is tapped. */
@Component({
  selector: 'tlm-footnote',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (information(); as information) {
      <button class="P3" type="button" (click)="explain()">
        {{ information }} <tlm-icon name="information-circle-outline" />
      </button>
    }
  `,
  styles: `
    button {
      display: block;
      width: 100%;
      min-height: 44px;
      padding: 8px 0;
      border: 0;
      background: none;
      color: var(--footnote-color, var(--muted));
      font-family: inherit;
      letter-spacing: inherit;
      text-align: center;
      cursor: pointer;
    }
    tlm-icon {
      --icon-size: 16px;
      vertical-align: -4px;
    }
  `,
})
export class FootnoteComponent {
  readonly information = input<string | null>();
  readonly bodyMessage = input('');

  private readonly facade = inject(FootnoteFacade);

  protected explain(): void {
    this.facade.sendAlertAction(this.bodyMessage());
  }
}
