import { ChangeDetectionStrategy, Component, computed, ElementRef, inject, input, output, signal } from '@angular/core';
import { ButtonKind, ButtonSize, ButtonState } from '@app/base/enums/button';
import { PendingInput } from '../../forms/binding/pending-input';
import { IconComponent } from '../icon/icon.component';

/** The push button of the whole client. What was typed before its press has reached the store. */
@Component({
  selector: 'tlm-button',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './button.component.html',
  styleUrl: './button.component.css',
  host: {
    '[class.loading]': 'loading()',
    '[class.small]': `size() === 'small'`,
    '[class.worker]': `kind() === 'worker'`,
  },
})
export class ButtonComponent {
  readonly kind = input<ButtonKind>(ButtonKind.MANAGER);
  readonly size = input<ButtonSize>(ButtonSize.NORMAL);
  readonly icon = input<string | null>();
  readonly iconSlot = input<'start' | 'end'>('end');
  readonly state = input<ButtonState | undefined>(ButtonState.ENABLED);
  /** The button stands on a dark surface. */
  readonly inverted = input(false);
  /** The button deletes or quits something. */
  readonly destructive = input(false);
  /** What a loading calls the button that shows it. */
  readonly name = input<string | null>();
  /** For a button that shows no more than an icon. */
  readonly ariaLabel = input<string | null>();
  /** For one of several buttons that shows whether it is the chosen one. */
  readonly pressed = input<boolean | null>();
  readonly tlmClick = output<Event>();

  /** Set by `tlmLoadable`. */
  readonly loading = signal(false);

  protected readonly buttonClass = computed(
    () => `${this.kind()}-kind ${this.state() ?? ButtonState.ENABLED}-state ${this.size()}-size`,
  );
  protected readonly labelClass = computed(() => {
    if (this.size() === ButtonSize.NORMAL) {
      return 'B1';
    }
    return this.kind() === ButtonKind.WORKER ? 'B3' : 'L5';
  });
  protected readonly isDisabled = computed(() => this.state() === ButtonState.DISABLED);

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly pendingInput = inject(PendingInput);

  /** A tap on the button is none on the row or card around it. */
  protected tap(event: Event): void {
    event.preventDefault();
    event.stopPropagation();
    if (!this.host.classList.contains('loading')) {
      this.pendingInput.writeThrough();
      this.tlmClick.emit(event);
    }
  }
}
