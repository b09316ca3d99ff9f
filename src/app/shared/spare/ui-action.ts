import {
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  Injectable,
  input,
  Renderer2,
  RendererStyleFlags2,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Actions, ofActionSuccessful } from '@ngxs/store';

export interface ElementStyleChange {
  elementName: string;
  shouldAddStyle: boolean;
  style: string;
  value: string;
  flags?: RendererStyleFlags2;
}

export class UIToggleStyleOfHTMLElement {
  static readonly type = '[UI] Toggle Style of HTML Element';
  constructor(public readonly payload: ElementStyleChange) {}
}

export class UIToggleClassOfHTMLElement {
  static readonly type = '[UI] Toggle Class of HTML Element';
  constructor(public readonly payload: ElementStyleChange) {}
}

@Injectable({ providedIn: 'root' })
export class UiActionService {
  readonly onSetStyleHTMLElement$ = inject(Actions).pipe(ofActionSuccessful(UIToggleStyleOfHTMLElement));
}

/** Takes or drops a style when an action names its element. */
@Directive({ selector: '[tlmUiAction]' })
export class UiActionDirective {
  readonly elementName = input('');

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const renderer = inject(Renderer2);
    inject(UiActionService)
      .onSetStyleHTMLElement$.pipe(takeUntilDestroyed(inject(DestroyRef)))
      .subscribe(({ payload: { elementName, shouldAddStyle, style, value, flags } }) => {
        if (elementName !== this.elementName()) {
          return;
        }
        if (shouldAddStyle) {
          renderer.setStyle(element, style, value, flags);
        } else {
          renderer.removeStyle(element, style, flags);
        }
      });
  }
}
