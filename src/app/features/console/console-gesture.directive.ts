import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';
import { ConsoleService } from './console.service';

const longestPause = 500;

/** Two quick taps with two fingers anywhere in the app open the developer console. */
@Directive({ selector: '[tlmConsoleGesture]' })
export class ConsoleGestureDirective {
  private readonly consoleService = inject(ConsoleService);
  private lastTap = performance.now();
  private taps = 0;

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const app = host.closest('ion-app') ?? document.body;
    const countTap = (event: Event) => this.countTap(event as TouchEvent);
    app.addEventListener('touchstart', countTap, { passive: true });
    inject(DestroyRef).onDestroy(() => app.removeEventListener('touchstart', countTap));
  }

  /** Fingers that come down one after the other are reported one by one; only the second report has both. */
  private countTap({ touches }: TouchEvent): void {
    if (touches.length !== 2) {
      return;
    }
    const now = performance.now();
    this.taps = now - this.lastTap < longestPause ? this.taps + 1 : 1;
    this.lastTap = now;
    if (this.taps === 2) {
      void this.consoleService.openConsole();
    }
  }
}
