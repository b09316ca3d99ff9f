import { DOCUMENT, inject, Injectable, signal } from '@angular/core';

/** The pixels of one rem at ordinary letters. */
const ORDINARY_REM = 16;

/** How much larger than ordinary the participant reads, which the phone or the browser may change at any time. */
@Injectable({ providedIn: 'root' })
export class LetterSize {
  readonly factor = signal(1);

  constructor() {
    const { body } = inject(DOCUMENT);
    const ruler = body.appendChild(body.ownerDocument.createElement('div'));
    ruler.style.cssText = 'position: absolute; width: 1rem; visibility: hidden';
    new ResizeObserver(([{ contentRect }]) => this.factor.set(contentRect.width / ORDINARY_REM)).observe(ruler);
  }
}
