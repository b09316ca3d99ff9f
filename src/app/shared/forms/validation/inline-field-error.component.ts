import { ChangeDetectionStrategy, Component, computed, effect, inject, input, signal, untracked } from '@angular/core';
import type { AbstractControl } from '@angular/forms';
import { TranslateService } from '@ngx-translate/core';
import { MessageSeverity } from '@app/base/enums';
import type { ServerMessage } from '@app/base/types';
import { WidgetMessageComponent } from '@app/shared/page/messages/widget-message.component';
import { FormFacade } from '../form.facade';
import { FieldFormControl, FORM_ERRORS, isFieldAware } from '../model';
import { fieldMessageId } from './field-message-id';
import { validationRequests, whenStateIsDue } from './validation-requests';

const SETTLE_TIME = 10;

/** The one message under a field: its own error, else its warning, else what the server says of it. */
@Component({
  selector: 'tlm-inline-field-error',
  imports: [WidgetMessageComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (message(); as message) {
      <tlm-widget-message [message]="message" />
    }
  `,
  styles: `
    :host {
      display: block;
    }
    tlm-widget-message {
      display: block;
      padding: 6px 16px 0;
    }
  `,
  host: { '[id]': 'id()', 'aria-live': 'polite' },
})
export class InlineFieldErrorComponent {
  readonly control = input<AbstractControl | null>();
  readonly showLocalErrors = input(true);
  /** The store path of the form. */
  readonly path = input<string | null>();

  protected readonly id = computed(() => {
    const control = this.control();
    return control ? fieldMessageId(control) : null;
  });

  private readonly facade = inject(FormFacade);
  private readonly translateService = inject(TranslateService);
  private readonly texts = inject(FORM_ERRORS);
  private readonly serverMessage = signal<ServerMessage | null>(null);
  /** A new object at every look at the control, whose own state is no signal. */
  private readonly look = signal({ ignoreDirty: false });

  protected readonly message = computed<ServerMessage | null>(() => {
    const control = this.control();
    const { ignoreDirty } = this.look();
    if (!control) {
      return null;
    }
    const isWorkedOn = control.dirty && (control.updateOn !== 'blur' || control.touched);
    const local = this.showLocalErrors() && (isWorkedOn || ignoreDirty) ? this.localMessage(control) : null;
    return local ?? this.serverMessage();
  });

  constructor() {
    const path = (): string | null | undefined => untracked(this.path);
    effect((onCleanup) => {
      const control = this.control();
      if (!control) {
        return;
      }
      const subscription = whenStateIsDue(control, SETTLE_TIME, validationRequests(this.facade, path)).subscribe(
        (ignoreDirty) => this.look.set({ ignoreDirty }),
      );
      subscription.add(this.facade.onResetForm$.subscribe(() => this.look.set({ ignoreDirty: false })));
      if (isFieldAware(control)) {
        subscription.add(control.activeFieldException$.subscribe((message) => this.serverMessage.set(message)));
      }
      onCleanup(() => {
        subscription.unsubscribe();
        this.serverMessage.set(null);
      });
    });
  }

  private localMessage(control: AbstractControl): ServerMessage | null {
    if (control.errors) {
      return this.toMessage(MessageSeverity.ERROR, control.errors);
    }
    const warnings = control instanceof FieldFormControl ? control.warnings : null;
    return warnings && this.toMessage(MessageSeverity.WARNING, warnings);
  }

  private toMessage(type: MessageSeverity, found: Record<string, unknown>): ServerMessage {
    const [key] = Object.keys(found);
    const text = this.texts[key]?.(found[key]);
    return { type, text: text ? (this.translateService.instant(text.key, { args: text.args }) as string) : '' };
  }
}
