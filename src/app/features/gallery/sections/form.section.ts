import { ChangeDetectionStrategy, Component, inject, type OnDestroy, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { Store } from '@ngxs/store';
import { Globalization } from '@app/base/formatting';
import type { ServerMessage } from '@app/base/types';
import { ExceptionsSendFieldMessages, ExceptionsSendNonFieldMessages } from '@app/server/errors/exception.actions';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { FormFacade } from '@app/shared/forms/form.facade';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { FieldFormControl, formValidity$, FormUpdateMode, FormValidators, isFormValid } from '@app/shared/forms/model';
import { PhoneInputComponent } from '@app/shared/forms/phone-input/phone-input.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

const path = 'galleryForm';
const updateOn = FormUpdateMode.BLUR;
const required = FormValidators.requiredWithAnonymisedValue();

/** A form that is sent to a server which refuses it after a while. */
@Component({
  selector: 'tlm-form-section',
  imports: [
    BannerContainerComponent,
    ButtonComponent,
    FormattedPipe,
    InlineFieldErrorComponent,
    InputComponent,
    PhoneInputComponent,
    ReactiveFormsModule,
    StoreFormDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-banner-container [formGroup]="form" />
    <form [formGroup]="form" [tlmStoreForm]="path" [clearOnDestroy]="true" (submit)="send(0)">
      <div>
        <tlm-input name="holder" label="Account holder" textTransform="uppercase" [maxLength]="12" [path]="path" />
        <tlm-inline-field-error [control]="form.controls.holder" [path]="path" />
      </div>
      <div>
        <tlm-input name="iban" label="IBAN" [path]="path" />
        <tlm-inline-field-error [control]="form.controls.iban" [path]="path" />
      </div>
      <div>
        <tlm-input name="quantity" label="Quantity" type="number" inputMode="decimal" [maxDecimals]="2" [path]="path" />
        <tlm-inline-field-error [control]="form.controls.quantity" [path]="path" />
      </div>
      <tlm-phone-input name="PHONE" label="Phone number" [path]="path" />
      <button class="visually-hidden" tabindex="-1">Send</button>
    </form>
    @for (delay of [0, 20, 500]; track delay) {
      <tlm-button [kind]="$first ? 'boss' : 'manager'" (tlmClick)="send(delay)">Refuse after {{ delay }} ms</tlm-button>
    }
    <tlm-button kind="manager" (tlmClick)="writeNumbersInGerman()">German numbers</tlm-button>
    <p class="P2">{{ isValid() ? 'Valid' : 'Not valid' }}, numbers like {{ 1234.5 | formatted }}</p>
    <h2 class="group-title">Sent</h2>
    <pre>{{ sent() }}</pre>
  `,
  styles: `
    form {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 16px;
      margin-block-end: 16px;
    }
  `,
})
export class FormSection implements OnDestroy {
  private readonly store = inject(Store);
  private readonly facade = inject(FormFacade);
  private readonly globalizationInfo = Globalization.GlobalizationInfo;

  protected readonly path = path;
  protected readonly sent = signal('');
  protected readonly form = new FormGroup({
    holder: new FieldFormControl('', 'holder', 'Account holder', { updateOn, validators: required }),
    iban: new FieldFormControl<string>(null, 'iban', 'IBAN', {
      updateOn,
      validators: required,
      displayValue: 'CH93 •••• 2957',
    }),
    quantity: new FieldFormControl('', 'quantity', 'Quantity', { updateOn, validators: FormValidators.minMax(0, 100) }),
    PHONE: new FieldFormControl('', 'PHONE', 'Phone number', { updateOn, validators: this.facade.phoneValidator }),
  });
  protected readonly isValid = toSignal(formValidity$(this.form));

  ngOnDestroy(): void {
    Globalization.GlobalizationInfo = this.globalizationInfo;
    this.facade.clearAllExceptions();
  }

  protected send(delay: number): void {
    this.facade.updateFormValidation(path);
    if (!isFormValid(this.form)) {
      return;
    }
    this.sent.set(
      JSON.stringify(
        this.store.selectSnapshot((state) => state[path].model),
        null,
        1,
      ),
    );
    const refusal: ServerMessage = { type: 'ERROR', text: 'The bank does not know this account.', field: 'iban' };
    setTimeout(() => {
      this.store.dispatch(new ExceptionsSendFieldMessages([refusal]));
      this.store.dispatch(new ExceptionsSendNonFieldMessages([{ type: 'ERROR', text: 'Nothing was saved.' }]));
    }, delay);
  }

  protected writeNumbersInGerman(): void {
    Globalization.GlobalizationInfo = {
      ...Globalization.GlobalizationInfo,
      numberDecimalSeparator: ',',
      numberGroupSeparator: '.',
    };
  }
}
