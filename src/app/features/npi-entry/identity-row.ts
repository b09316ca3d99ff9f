import { signal } from '@angular/core';
import { FormGroup, Validators } from '@angular/forms';
import type {
  CitizenshipData,
  CitizenshipListItem,
  DocumentTypeData,
  IdentityEntry,
} from '@app/store/npi-entry/npi-entry';
import { FieldFormControl, FormUpdateMode, FormValidators } from '@app/shared/forms/model';

export interface IdentityControls {
  country: FieldFormControl<string>;
  documentType: FieldFormControl<string>;
  documentNumber: FieldFormControl<string>;
}

export const identityLabels = {
  country: 'naturalPersonIdentifier.label.Country',
  documentType: 'naturalPersonIdentifier.label.DocumentType',
  documentNumber: 'naturalPersonIdentifier.label.DocumentNumber',
};

/** The fields of one citizenship: the country decides about the documents, and the document about the number. */
export class IdentityRow {
  readonly citizenship = signal<CitizenshipData | undefined>(undefined);
  readonly document = signal<DocumentTypeData | undefined>(undefined);
  readonly group = new FormGroup<IdentityControls>({
    country: new FieldFormControl('', 'country', identityLabels.country, {
      validators: Validators.required,
      updateOn: FormUpdateMode.CHANGE,
    }),
    documentType: new FieldFormControl('', 'documentType', identityLabels.documentType, {
      updateOn: FormUpdateMode.CHANGE,
    }),
    // On change, so that the page's button is there before the field is left.
    documentNumber: new FieldFormControl('', 'documentNumber', identityLabels.documentNumber, {
      validators: FormValidators.requiredWithAnonymisedValue(),
      updateOn: FormUpdateMode.CHANGE,
    }),
  });

  constructor(
    private readonly citizenshipList: readonly CitizenshipListItem[],
    entry?: IdentityEntry,
  ) {
    const { country, documentType, documentNumber } = this.group.controls;
    documentNumber.disable();
    country.valueChanges.subscribe((code) => this.takeCountry(code));
    documentType.valueChanges.subscribe((code) => this.takeDocumentType(code));
    this.group.reset(entry);
  }

  /** The server names the fields of a row by its place. */
  standAt(place: number): void {
    Object.entries(this.group.controls).forEach(([name, control]) => (control.fieldName = `${name}${place}`));
  }

  /** Two countries may know documents of the same name, whose numbers differ. */
  private takeCountry(code: string | null): void {
    if (code === (this.citizenship()?.countryCode ?? null)) {
      return;
    }
    const citizenship = this.citizenshipList.find((item) => item.code === code)?.data;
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
