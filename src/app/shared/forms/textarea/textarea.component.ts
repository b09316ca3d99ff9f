/*
 * Supplies the text field it extends with rules for plain text of several lines: input is cut to
 * the maximum length and otherwise passes unchanged between the field and the form.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldFrameComponent } from '../field/field-frame.component';
import { FieldTextDirective, type TextRules } from '../input/field-text.directive';
import { cutText } from '../input/foreign-text';
import { TextFieldComponent } from '../input/text-field.component';
import { NewlinesDirective } from './newlines.directive';

/** A text field of several lines, as many as it shows. */
@Component({
  selector: 'tlm-textarea',
  imports: [FieldFrameComponent, FieldTextDirective, NewlinesDirective, ReactiveFormsModule, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './textarea.component.html',
  styleUrls: ['../field/field.css', './textarea.component.css'],
})
export class TextareaComponent extends TextFieldComponent {
  readonly maxRows = input<number | null>();

  /**
   * Computed, so a changed maximum length yields a new set of rules.
   */
  protected readonly rules = computed<TextRules>(() => {
    // Turns null into undefined, so cutText sees one form of "no maximum".
    const maxLength = this.maxLength() ?? undefined;
    return {
      keep: (text) => cutText(text, maxLength),
      read: (text) => text,
      // Null and undefined show as an empty field and not as the word "null"; 0 still shows as
      // "0".
      show: (value) => String(value ?? ''),
    };
  });
}
