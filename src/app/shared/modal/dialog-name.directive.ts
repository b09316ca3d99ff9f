import { afterRenderEffect, Directive, ElementRef, inject, input } from '@angular/core';

/** Tells screen readers what the modal page around this element is called. */
@Directive({ selector: '[tlmDialogName]' })
export class DialogNameDirective {
  readonly tlmDialogName = input<string | null>();

  constructor() {
    const host = inject<ElementRef<Element>>(ElementRef).nativeElement;
    afterRenderEffect(() => {
      const name = this.tlmDialogName();
      const dialog = host.closest('ion-modal')?.shadowRoot?.querySelector('[role="dialog"]');
      if (name) {
        dialog?.setAttribute('aria-label', name);
      }
    });
  }
}
