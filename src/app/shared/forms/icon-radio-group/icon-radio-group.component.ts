import { ChangeDetectionStrategy, Component, forwardRef, input, output, signal } from '@angular/core';
import { type ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import type { ChoiceItem } from '../choice/choice-item';
import { isSameCode } from '../choice/is-same-code';

type Code = ChoiceItem['code'];

const pictures: ReadonlySet<unknown> = new Set([
  'like',
  'dislike',
  'very-sad-face',
  'sad-face',
  'neutral-face',
  'happy-face',
  'very-happy-face',
]);

let groupCount = 0;

/** A row of pictures of which one is chosen, such as faces for a rating. */
@Component({
  selector: 'tlm-icon-radio-group',
  imports: [IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div role="radiogroup" [attr.aria-label]="label() | translate">
      @for (item of items(); track item.code) {
        <label
          [class.selected]="isSameCode(item.code, value())"
          [class.text]="!pictureOf(item)"
          [class.disabled]="disabled()"
        >
          <input
            type="radio"
            class="visually-hidden"
            [name]="nativeName"
            [checked]="isSameCode(item.code, value())"
            [disabled]="disabled()"
            [attr.aria-label]="item.title | translate"
            (change)="choose(item.code)"
          />
          @if (pictureOf(item); as picture) {
            <tlm-icon [name]="'assets/icons/' + picture + '.svg'" />
          } @else {
            <span aria-hidden="true">{{ item.title | translate }}</span>
          }
        </label>
      }
    </div>
  `,
  styleUrl: './icon-radio-group.component.css',
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => IconRadioGroupComponent), multi: true }],
})
export class IconRadioGroupComponent implements ControlValueAccessor {
  readonly items = input<readonly ChoiceItem[]>([]);
  readonly label = input('');
  readonly tlmChange = output<{ value: Code }>();

  protected readonly isSameCode = isSameCode;
  protected readonly value = signal<Code | null>(null);
  protected readonly disabled = signal(false);
  protected readonly nativeName = `tlm-icon-radio-group-${groupCount++}`;
  private onChange: (code: Code) => void = () => undefined;
  private onTouched: () => void = () => undefined;

  writeValue(value: Code | null): void {
    this.value.set(value);
  }

  registerOnChange(onChange: (code: Code) => void): void {
    this.onChange = onChange;
  }

  registerOnTouched(onTouched: () => void): void {
    this.onTouched = onTouched;
  }

  setDisabledState(isDisabled: boolean): void {
    this.disabled.set(isDisabled);
  }

  /** The picture is named by the code, else by the title; without one the title is shown. */
  protected pictureOf({ code, title }: ChoiceItem): string | undefined {
    return [String(code), title].find((name) => pictures.has(name));
  }

  protected choose(code: Code): void {
    if (this.disabled() || isSameCode(code, this.value())) {
      return;
    }
    this.value.set(code);
    this.onTouched();
    this.onChange(code);
    this.tlmChange.emit({ value: code });
  }
}
