/*
 * Turns a form field into the HTML string that stands for it in a text. The type of the field
 * decides which formatter is created for the call, and the string from its `format` is returned as
 * it is.
 */
import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { FormSectionFieldType, type FormSectionField } from '@app/interaction/server-form';
import {
  ChoiceListFieldHtmlFormatter,
  InlineFieldHtmlFormatter,
  InputFieldHtmlFormatter,
  TableFieldHtmlFormatter,
} from './field-formatters';

/** Writes the fields that a text shows in place of their placeholders. */
@Injectable({ providedIn: 'root' })
export class FormFieldFormatter {
  private readonly translateService = inject(TranslateService);

  /** With a code only that choice of the field. */
  formatFormField(field: FormSectionField | null | undefined, code?: string | null): string {
    // A missing field has no type and ends in the default, as do types without a case, such as a
    // phone number. The empty string lets a caller insert the result without a check.
    switch (field?.type) {
      case FormSectionFieldType.INLINE:
        return new InlineFieldHtmlFormatter(field, this.translateService).format();
      case FormSectionFieldType.INPUT:
      case FormSectionFieldType.TEXTAREA:
      case FormSectionFieldType.SELECT:
      case FormSectionFieldType.DATE:
        return new InputFieldHtmlFormatter(field, this.translateService).format();
      case FormSectionFieldType.CHECKBOX:
      case FormSectionFieldType.RADIO:
        // Only here does the code reach a formatter; for a select or a table it has no effect.
        return new ChoiceListFieldHtmlFormatter(field, this.translateService, code).format();
      case FormSectionFieldType.TABLE:
        return new TableFieldHtmlFormatter(field, this.translateService).format();
      default:
        return '';
    }
  }
}
