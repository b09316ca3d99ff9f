/*
 * Shows the example form either to fill in or read-only, and stands in for the server's answers.
 * Send refreshes the validation and, if the form is valid, prints its data as JSON below the
 * buttons. Refuse dispatches an error message for one field to the store instead. The banner
 * container takes its form group from whichever form component is on the screen.
 */
import { ChangeDetectionStrategy, Component, inject, type OnDestroy, signal, viewChild } from '@angular/core';
import { Store } from '@ngxs/store';
import type { ServerMessage } from '@app/base/types';
import { ExceptionClearAll, ExceptionsSendFieldMessages } from '@app/server/errors/exception.actions';
import { FormFacade } from '@app/shared/forms/form.facade';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { DynamicFormComponent } from '@app/shared/server-form/dynamic-form.component';
import { exampleForm } from './server-form.example';

/**
 * The field has to be the name of one in `exampleForm`; TAX_ID is in its section FIELDS.
 */
const refusal: ServerMessage = { type: 'ERROR', text: 'The tax office does not know this number.', field: 'TAX_ID' };

/** A form with every kind of field, as the server describes them. */
@Component({
  selector: 'tlm-server-form-section',
  imports: [BannerContainerComponent, ButtonComponent, DynamicFormComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-button kind="manager" size="small" (tlmClick)="toggleReadonly()">{{
      isReadonly() ? 'To fill in' : 'Read only'
    }}</tlm-button>
    <tlm-banner-container [formGroup]="view()?.parentForm()" />
    @if (isReadonly()) {
      <tlm-dynamic-form [form]="form" [readonly]="true" [options]="options" />
    } @else {
      <tlm-dynamic-form [form]="form" [options]="options" (tlmKeypadEnter)="send()" />
    }
    <tlm-button (tlmClick)="send()">Send</tlm-button>
    <tlm-button kind="manager" (tlmClick)="refuse()">Refuse</tlm-button>
    <h2 class="group-title">Sent</h2>
    <pre class="P3">{{ sent() }}</pre>
  `,
  styles: `
    pre {
      white-space: pre-wrap;
    }
  `,
})
export class ServerFormSection implements OnDestroy {
  private readonly store = inject(Store);
  private readonly facade = inject(FormFacade);

  protected readonly form = exampleForm;
  protected readonly options = { hintDisplayMode: 'modal' } as const;
  protected readonly isReadonly = signal(false);
  protected readonly sent = signal('');
  protected readonly view = viewChild(DynamicFormComponent);

  ngOnDestroy(): void {
    // The store outlives this component, so messages from `refuse()` are cleared on leaving.
    this.store.dispatch(new ExceptionClearAll());
  }

  protected toggleReadonly(): void {
    this.isReadonly.update((isReadonly) => !isReadonly);
  }

  protected send(): void {
    // Comes before the check below, which should judge the fields as they are now.
    this.facade.updateFormValidation();
    const view = this.view();
    // With no form rendered or an invalid one nothing is sent, and the text of the last successful
    // sending stays.
    if (view?.isFormValid()) {
      // Indented by one space a level; the `pre-wrap` style keeps these breaks and still wraps
      // long lines.
      this.sent.set(JSON.stringify(view.getFormData(), null, 1));
    }
  }

  protected refuse(): void {
    this.store.dispatch(new ExceptionsSendFieldMessages([refusal]));
  }
}
