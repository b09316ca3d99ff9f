/*
 * Supplies the building blocks from which subclasses write a field as HTML text. A subclass
 * implements `format` and combines labels, input elements and boxes; translation and formatting of
 * values happen here, so the kinds of fields look alike. Attribute values such as ids and contents
 * of inputs are escaped on the way.
 */
import type { TranslateService } from '@ngx-translate/core';
import { formatted } from '@app/base/formatting';
import type { FormSectionField } from '@app/interaction/server-form';

/**
 * Texts that count as no label; the comparison comes after trimming, so blanks alone count as
 * empty too.
 */
const emptyLabels = ['', '&nbsp;'];

/**
 * Writes a field into a text. The classes and the structure are those that the stylesheet of server content knows;
 * nothing reads back what is typed there.
 */
export abstract class FieldHtmlFormatter {
  constructor(
    protected readonly field: FormSectionField,
    private readonly translateService: TranslateService,
  ) {}

  abstract format(): string;

  getDisabledStr(isDisabled: boolean): string {
    return isDisabled ? 'disabled' : '';
  }

  getFieldDisabledAttr(): string {
    return this.getDisabledStr(!!this.field.readonly);
  }

  getLabelElement(text: string | null | undefined, id: string): string {
    const isEmpty = text === null || text === undefined || emptyLabels.includes(text.trim());
    return isEmpty ? '' : `<label for="${escapeAttribute(id)}">${this.translate(text)}</label>`;
  }

  getInputElement(type: string, value: unknown, id: string, checked = '', disabled = ''): string {
    // Null and undefined become an empty value, while 0 and false are kept as '0' and 'false'.
    const text = escapeAttribute(String(value ?? ''));
    const words = [checked, disabled].filter((word) => word).join(' ');
    return `<input type="${type}" class="input-field" id="${escapeAttribute(id)}" value="${text}" ${words}>`;
  }

  translate(text: string | null | undefined): string {
    // `instant` needs a key, so empty text is not looked up. A text without a translation normally
    // comes back unchanged.
    return text ? (this.translateService.instant(text) as string) : '';
  }

  /**
   * An empty display text gives way to the value. The default applies only when the argument is
   * undefined; a null that is passed in is formatted as null.
   */
  protected getDisplayText(value: unknown = this.field.displayValue || this.field.value): string {
    return String(formatted(value));
  }

  /** A box that looks like a field of the kind. */
  protected getBox(
    kind: string,
    label: string | null | undefined,
    value: unknown,
    id: string,
    disabled: string,
  ): string {
    // `disabled` serves twice, as a class of the box and as an attribute of the input; an empty
    // string adds neither.
    return (
      `<div class="${classNames('tlm-form-field', kind, disabled)}">${this.getLabelElement(label, id)}` +
      `<div class="input-line-wrapper">${this.getInputElement(kind, value, id, '', disabled)}</div></div>`
    );
  }
}

export function classNames(...names: string[]): string {
  // Drops empty names, so callers can pass '' for a class that does not apply.
  return names.filter((name) => name).join(' ');
}

function escapeAttribute(text: string): string {
  // The ampersand has to come first. Otherwise a quote, already turned into `&quot;`, would become
  // `&amp;quot;`.
  return text.replaceAll('&', '&amp;').replaceAll('"', '&quot;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');
}
