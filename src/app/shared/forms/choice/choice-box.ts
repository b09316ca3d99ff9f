import { Directive, effect, ElementRef, inject, input, output, untracked, viewChild } from '@angular/core';
import { linkToLabelById } from '@app/base/helpers';

/** What a check box and a radio button have in common: a native input that a tap on its list row reaches too. */
@Directive()
export abstract class ChoiceBox {
  abstract readonly id: () => string;
  readonly name = input<string | null>();
  readonly checked = input(false);
  readonly disabled = input(false);
  readonly error = input(false);
  /** For a box without a text beside it. */
  readonly ariaLabel = input<string | null>();
  readonly tlmChange = output<Event>();

  protected readonly native = viewChild<ElementRef<HTMLInputElement>>('native');
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    effect(() => linkToLabelById(this.host, this.id()));
    effect(() => {
      // Boxes that take another name leave their native group, which may have changed them.
      this.name();
      const native = this.native()?.nativeElement;
      if (native && !this.isBound()) {
        native.checked = untracked(this.checked);
      }
    });
  }

  setFocus(): void {
    this.native()?.nativeElement.focus();
  }

  protected isBound(): boolean {
    return false;
  }
}
