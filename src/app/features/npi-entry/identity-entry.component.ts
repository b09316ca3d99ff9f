import {
  ChangeDetectionStrategy,
  Component,
  input,
  type OnChanges,
  type OnDestroy,
  output,
  signal,
  type SimpleChanges,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type FormArray, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { FieldFormControl, FormUpdateMode, FormValidators } from '@app/shared/forms/model';
import { SelectComponent } from '@app/shared/forms/select/select.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { RoundButtonComponent } from '@app/shared/page/button/round-button.component';
import { MessageComponent } from '@app/shared/page/messages/message.component';
import type { CitizenshipData, CitizenshipListItem, DocumentTypeData } from '@app/store/npi-entry/npi-entry';

export interface IdentityControls {
  country: FieldFormControl<string>;
  documentType: FieldFormControl<string>;
  documentNumber: FieldFormControl<string>;
}

const labels = {
  country: 'naturalPersonIdentifier.label.Country',
  documentType: 'naturalPersonIdentifier.label.DocumentType',
  documentNumber: 'naturalPersonIdentifier.label.DocumentNumber',
};

/** One citizenship with its document. It brings its own controls into the page's form and takes them away with itself. */
@Component({
  selector: 'tlm-identity-entry',
  imports: [
    InlineFieldErrorComponent,
    InputComponent,
    MessageComponent,
    ReactiveFormsModule,
    RoundButtonComponent,
    SelectComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div class="fields" [formGroup]="group">
      @if (showHeader()) {
        <div class="header">
          <h2 class="T5">{{ labelOfAdditional | translate }}</h2>
          <tlm-round-button icon="trash-outline" [label]="deleteLabel" (click)="tlmDelete.emit(index())" />
        </div>
      }
      <div>
        <tlm-select
          name="country"
          searchHint="global.text.SearchCountry"
          [label]="labels.country"
          [optionList]="citizenshipList()"
          [path]="parentFormPath()"
        />
        <tlm-inline-field-error [control]="group.controls.country" [path]="parentFormPath()" />
      </div>
      @if (citizenship(); as citizenship) {
        @if (citizenship.documentTypeRequired) {
          <div>
            <tlm-select
              name="documentType"
              listDisplayType="simple"
              [label]="labels.documentType"
              [listTitle]="labels.documentType"
              [optionList]="citizenship.documentTypeList"
              [path]="parentFormPath()"
            />
            <tlm-inline-field-error [control]="group.controls.documentType" [path]="parentFormPath()" />
          </div>
        } @else {
          <tlm-message text="naturalPersonIdentifier.info.NpiNotRequiredForSelectedCountry" />
        }
      }
      @if (document()?.documentNumberRequired) {
        <div>
          <tlm-input name="documentNumber" [label]="labels.documentNumber" [path]="parentFormPath()" />
          <tlm-inline-field-error [control]="group.controls.documentNumber" [path]="parentFormPath()" />
        </div>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    .fields {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 16px;
      padding-block-end: 16px;
    }
    .header {
      display: flex;
      align-items: center;
      justify-content: space-between;
      padding-block-start: 8px;
    }
    h2 {
      min-width: 0;
      margin: 0;
      overflow-wrap: break-word;
    }
  `,
})
export class IdentityEntryComponent implements OnChanges, OnDestroy {
  readonly index = input.required<number>();
  readonly citizenshipList = input.required<readonly CitizenshipListItem[]>();
  readonly parentFormArray = input.required<FormArray<FormGroup<IdentityControls>>>();
  readonly parentFormPath = input.required<string>();
  readonly showHeader = input(false);
  readonly tlmDelete = output<number>();

  protected readonly labels = labels;
  protected readonly labelOfAdditional = 'naturalPersonIdentifier.label.AdditionalCitizenship';
  protected readonly deleteLabel = 'personalData.button.Delete';
  protected readonly citizenship = signal<CitizenshipData | undefined>(undefined);
  protected readonly document = signal<DocumentTypeData | undefined>(undefined);
  protected readonly group = new FormGroup<IdentityControls>({
    country: new FieldFormControl('', 'country', labels.country, {
      validators: Validators.required,
      updateOn: FormUpdateMode.CHANGE,
    }),
    documentType: new FieldFormControl('', 'documentType', labels.documentType, { updateOn: FormUpdateMode.CHANGE }),
    // On change, so that the page's button is there before the field is left.
    documentNumber: new FieldFormControl('', 'documentNumber', labels.documentNumber, {
      validators: FormValidators.requiredWithAnonymisedValue(),
      updateOn: FormUpdateMode.CHANGE,
    }),
  });

  constructor() {
    const { country, documentType, documentNumber } = this.group.controls;
    documentNumber.disable();
    country.valueChanges.pipe(takeUntilDestroyed()).subscribe((code) => this.takeCountry(code));
    documentType.valueChanges.pipe(takeUntilDestroyed()).subscribe((code) => this.takeDocumentType(code));
  }

  ngOnChanges({ index }: SimpleChanges): void {
    if (!index) {
      return;
    }
    const rows = this.parentFormArray();
    if (!rows.controls.includes(this.group)) {
      rows.insert(this.index(), this.group);
    }
    // The server names the fields of a row by its place.
    Object.entries(this.group.controls).forEach(([name, control]) => (control.fieldName = `${name}${this.index()}`));
  }

  ngOnDestroy(): void {
    const place = this.parentFormArray().controls.indexOf(this.group);
    if (place >= 0) {
      this.parentFormArray().removeAt(place);
    }
  }

  /** Two countries may know documents of the same name, whose numbers differ. */
  private takeCountry(code: string | null): void {
    if (code === (this.citizenship()?.countryCode ?? null)) {
      return;
    }
    const citizenship = this.citizenshipList().find((item) => item.code === code)?.data;
    this.citizenship.set(citizenship);
    const { documentType } = this.group.controls;
    const choices = citizenship?.documentTypeRequired ? citizenship.documentTypeList : [];
    if (choices.length > 1) {
      documentType.enable({ emitEvent: false });
    } else {
      documentType.disable({ emitEvent: false });
    }
    documentType.setValue(choices[0]?.code ?? null);
  }

  private takeDocumentType(code: string | null): void {
    const document = this.citizenship()?.documentTypeList.find((item) => item.code === code)?.data;
    if (document === this.document()) {
      return;
    }
    this.document.set(document);
    const { documentNumber } = this.group.controls;
    const isEntered = !!documentNumber.value;
    documentNumber.displayValue = isEntered ? null : document?.documentNumberValue?.displayValue;
    if (!isEntered) {
      // An empty text would take the number away that the platform holds.
      documentNumber.setValue(null);
    }
    if (document?.documentNumberRequired) {
      documentNumber.enable();
    } else {
      documentNumber.disable();
    }
  }
}
