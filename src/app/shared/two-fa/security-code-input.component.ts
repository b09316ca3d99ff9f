import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { type FormGroup, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { TwoFaChannel, TwoFaSource } from '@app/server/actions/two-fa.actions';
import { InputComponent } from '../forms/input/input.component';
import type { FieldFormControl } from '../forms/model';
import { InlineFieldErrorComponent } from '../forms/validation/inline-field-error.component';
import { ButtonComponent } from '../page/button/button.component';
import { IconComponent } from '../page/icon/icon.component';
import { TimerComponent } from '../page/time/timer.component';

export type SecurityCodeForm = FormGroup<{ codeInput: FieldFormControl<string> }>;

/** Takes a security code and hands it on with its last digit. The code of a challenge shows when it runs out. */
@Component({
  selector: 'tlm-security-code-input',
  imports: [
    ButtonComponent,
    IconComponent,
    InlineFieldErrorComponent,
    InputComponent,
    ReactiveFormsModule,
    TimerComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './security-code-input.component.html',
  styleUrl: './security-code-input.component.css',
})
export class SecurityCodeInputComponent {
  readonly codeExpiryInMin = input<number | null>();
  readonly currentChannel = input<TwoFaChannel>(TwoFaChannel.SMS);
  readonly codeLength = input(6);
  readonly form = input.required<SecurityCodeForm>();
  readonly source = input<TwoFaSource | null>();
  readonly disableCodeInput = input(false);

  readonly tlmVerifyCode = output<string>();
  readonly tlmRequestCode = output<void>();
  readonly tlmNewCodeChanged = output<boolean>();

  protected readonly lastSeconds = 10;
  /** Gives way to the countdown in its last seconds. */
  protected readonly showIcon = signal(true);
  /** The code has run out, and a new one can be asked for in its place. */
  protected readonly getNewCode = signal(false);
  protected readonly icon = computed(() => `assets/icons/${this.currentChannel().toLowerCase()}-channel-icon.svg`);
  protected readonly validSeconds = computed(() =>
    this.source() === TwoFaSource.CHALLENGE ? 60 * (this.codeExpiryInMin() ?? 0) : 0,
  );

  private readonly injector = inject(Injector);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly timer = viewChild(TimerComponent);
  private readonly field = viewChild(InputComponent);
  private entry = '';

  clearAndFocusField(): void {
    this.entry = '';
    this.form().setValue({ codeInput: '' });
    this.focusField();
  }

  /** A code over which an alert has come was not taken, and as it stands it would not be handed on again. */
  startAgainAfterAlert(): void {
    if (this.entry.length === this.codeLength()) {
      this.clearAndFocusField();
    }
  }

  focusField(): void {
    // After an expired code the field has yet to come back.
    afterNextRender(() => void this.field()?.setFocus(), { injector: this.injector });
  }

  resetOnTwoFAChallenge(): void {
    if (this.source() === TwoFaSource.CHALLENGE) {
      this.restart();
      this.clearAndFocusField();
    }
  }

  /** The end of a composed entry reports the same text once more. */
  protected takeEntry(code: string): void {
    if (code !== this.entry && code.length === this.codeLength()) {
      this.tlmVerifyCode.emit(code);
    }
    this.entry = code;
  }

  protected expire(): void {
    const hadFocus = this.host.contains(document.activeElement);
    this.showIcon.set(true);
    this.setGetNewCode(true);
    if (hadFocus) {
      afterNextRender(() => this.host.querySelector('button')?.focus(), { injector: this.injector });
    }
  }

  protected requestCode(): void {
    this.tlmRequestCode.emit();
    this.restart();
  }

  private restart(): void {
    this.setGetNewCode(false);
    this.showIcon.set(true);
    this.timer()?.startTimer();
  }

  private setGetNewCode(isExpired: boolean): void {
    this.getNewCode.set(isExpired);
    this.tlmNewCodeChanged.emit(isExpired);
  }
}
