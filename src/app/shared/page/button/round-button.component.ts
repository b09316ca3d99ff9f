import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { PendingInput } from '../../forms/binding/pending-input';
import { IconComponent } from '../icon/icon.component';

/** A circular button that shows no more than an icon, as in toolbars. The page listens to its click. */
@Component({
  selector: 'tlm-round-button',
  imports: [IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <button
      type="button"
      [class.inverted]="inverted()"
      [disabled]="disabled()"
      [attr.aria-label]="label() | translate"
      (click)="pendingInput.writeThrough()"
    >
      <tlm-icon [name]="icon()" />
      <ng-content />
    </button>
  `,
  styles: `
    :host {
      display: inline-block;
      flex: none;
      width: 36px;
      height: 36px;
    }
    button {
      position: relative;
      display: grid;
      place-items: center;
      width: 36px;
      height: 36px;
      padding: 0;
      border: 0;
      border-radius: 50%;
      background: color-mix(in srgb, var(--ink) 6%, transparent);
      color: var(--ink);
      cursor: pointer;
      transition: background-color 100ms;
    }
    button::after {
      content: '';
      position: absolute;
      inset: -4px;
    }
    button:active {
      background: color-mix(in srgb, var(--ink) 16%, transparent);
    }
    .inverted {
      background: rgba(255, 255, 255, 0.14);
      color: var(--on-dark);
    }
    .inverted:active {
      background: rgba(255, 255, 255, 0.3);
    }
    :disabled {
      opacity: 0.4;
    }
    tlm-icon {
      --icon-size: 20px;
      --icon-growth: 1;
    }
  `,
})
export class RoundButtonComponent {
  readonly icon = input.required<string>();
  /** Translation key of what the button does, for screen readers. */
  readonly label = input.required<string>();
  readonly inverted = input(false);
  readonly disabled = input(false);

  protected readonly pendingInput = inject(PendingInput);
}
