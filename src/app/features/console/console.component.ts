import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Store } from '@ngxs/store';
import { ModalState } from '@app/interaction/modal/modal.state';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { ConsoleGestureDirective } from './console-gesture.directive';
import { ConsoleService } from './console.service';

/** The ways into the developer console: a gesture, and a button where the build shows one. */
@Component({
  selector: 'tlm-console',
  imports: [IconComponent],
  hostDirectives: [ConsoleGestureDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (isButtonVisible()) {
      <button type="button" aria-label="Console" (click)="consoleService.openConsole()">
        <tlm-icon name="terminal-outline" />
      </button>
    }
  `,
  styles: `
    button {
      position: fixed;
      inset-block-end: 8px;
      inset-inline-start: 8px;
      z-index: 9999;
      display: grid;
      place-items: center;
      width: 40px;
      height: 40px;
      padding: 0;
      border: 0;
      border-radius: 50%;
      background: var(--ink);
      color: var(--on-dark);
      opacity: 0.25;
    }
    tlm-icon {
      --icon-size: 20px;
    }
  `,
})
export class ConsoleComponent {
  protected readonly consoleService = inject(ConsoleService);
  protected readonly isButtonVisible = toSignal(inject(Store).select(ModalState.getConsoleButtonVisibility));
}
