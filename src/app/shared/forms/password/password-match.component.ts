import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import type { FormGroup } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { map, switchMap } from 'rxjs';
import { MessageSeverity } from '@app/base/enums';
import type { ServerMessage } from '@app/base/types';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { WidgetMessageComponent } from '@app/shared/page/messages/widget-message.component';
import { FORM_ERRORS } from '../model';

/** Tells while the new password is repeated whether it is still the same. */
@Component({
  selector: 'tlm-password-match',
  imports: [IconComponent, TranslatePipe, WidgetMessageComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @switch (outcome()) {
      @case ('begun') {
        <p class="P2">{{ 'login.info.MustStartWith' | translate }}</p>
      }
      @case ('different') {
        <tlm-widget-message [message]="difference" />
      }
      @case ('same') {
        <p class="P2 same">
          <tlm-icon name="assets/icons/validation-tick-success.svg" />{{ 'login.label.PasswordsMatch' | translate }}
        </p>
      }
    }
  `,
  styles: `
    :host {
      display: block;
      min-height: 28px;
      padding: 6px 16px 0;
    }
    .same {
      display: flex;
      align-items: center;
      gap: 8px;
      color: var(--text);
    }
    tlm-icon {
      --icon-size: 18px;
      color: var(--success);
    }
  `,
  host: { 'aria-live': 'polite' },
})
export class PasswordMatchComponent {
  readonly form = input.required<FormGroup>();
  readonly passwordFieldName = input('newPassword');
  readonly confirmPasswordFieldName = input('confirmPassword');

  protected readonly difference: ServerMessage = {
    type: MessageSeverity.ERROR,
    text: inject(FORM_ERRORS)['mustMatch'](true)?.key ?? '',
  };
  /** Nothing until something is typed. A new object at every change, as the form itself is no signal. */
  private readonly look = toSignal(
    toObservable(this.form).pipe(switchMap((form) => form.valueChanges.pipe(map(() => ({ form }))))),
  );

  protected readonly outcome = computed(() => {
    const form = this.look()?.form;
    if (!form) {
      return null;
    }
    if (form.hasError('mustMatch')) {
      return form.hasError('mustStartWith') ? 'different' : 'begun';
    }
    const isFilled = [this.passwordFieldName(), this.confirmPasswordFieldName()].every((name) => form.get(name)?.value);
    return isFilled ? 'same' : null;
  });
}
