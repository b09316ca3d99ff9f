import { DestroyRef, Directive, ElementRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Store } from '@ngxs/store';
import { KeyboardState } from '@app/device/keyboard/keyboard.state';

@Injectable({ providedIn: 'root' })
export class KeypadFacade {
  readonly keyboardIsOpen$ = inject(Store).select(KeyboardState.isOpen);
}

/** Leaves the room to the form while the on-screen keyboard is open. */
@Directive({ selector: '[tlmHideWhenKeypadVisible]' })
export class HideWhenKeypadVisibleDirective {
  constructor() {
    const { style } = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const display = style.display;
    inject(KeypadFacade)
      .keyboardIsOpen$.pipe(takeUntilDestroyed(inject(DestroyRef)))
      .subscribe((isOpen) => (style.display = isOpen ? 'none' : display));
  }
}
