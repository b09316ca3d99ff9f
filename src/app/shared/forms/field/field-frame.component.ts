import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { tableOf } from '@app/base/types';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { InputUtilIcon } from '../input/input-type';
import { PressDirective } from '../input/press.directive';
import { FieldFormDirective } from '../validation/field-form.directive';
import './field-icons';

/** What the button of an icon does, where the page does not say it. */
const iconLabels: Readonly<Record<string, string>> = tableOf({
  [InputUtilIcon.EYE]: 'global.aria.ShowPassword',
  [InputUtilIcon.EYE_OFF]: 'global.aria.HidePassword',
});

/** What text, select and date fields have around their value: the label, the buttons, the hint and the look of their state. */
@Component({
  selector: 'tlm-field-frame',
  imports: [IconComponent, InnerHTMLDirective, PressDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div class="box">
      <div class="text">
        @if (label(); as label) {
          <label class="label" [id]="fieldId() + '-label'" [for]="fieldId()">{{ label | translate }}</label>
        }
        <ng-content />
      </div>
      @if (canClear()) {
        <button
          class="icon-button"
          [attr.aria-label]="'global.aria.ClearInput' | translate"
          (tlmPress)="tlmClear.emit($event)"
        >
          <tlm-icon name="close-circle" />
        </button>
      }
      @if (utilIcon(); as icon) {
        <button
          class="icon-button"
          [attr.aria-label]="shownIconLabel() | translate"
          (tlmPress)="tlmClickUtilIcon.emit($event)"
        >
          <tlm-icon [name]="icon" />
        </button>
      }
      <ng-content select="tlm-icon" />
    </div>
    @if (hint() && !disabled()) {
      <div class="hint" [id]="fieldId() + '-hint'" [tlmInnerHTML]="hint()! | translate"></div>
    }
  `,
  styleUrl: './field-frame.component.css',
  hostDirectives: [{ directive: FieldFormDirective, inputs: ['tlmFieldForm'] }],
  host: { '[class.disabled]': 'disabled()' },
})
export class FieldFrameComponent {
  /** The id of the element that the label names. */
  readonly fieldId = input.required<string>();
  readonly label = input<string | null>();
  readonly hint = input<string | null>();
  readonly disabled = input(false);
  readonly canClear = input(false);
  readonly utilIcon = input<string | null>();
  readonly utilIconLabel = input<string | null>();
  readonly tlmClear = output<Event>();
  readonly tlmClickUtilIcon = output<Event>();

  /** Whether the field shows an error or a warning. */
  readonly severity = inject(FieldFormDirective, { self: true }).severity;

  protected readonly shownIconLabel = computed(
    () => this.utilIconLabel() ?? iconLabels[this.utilIcon() ?? ''] ?? this.label() ?? '',
  );
}
