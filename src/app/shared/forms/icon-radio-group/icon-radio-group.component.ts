import { ChangeDetectionStrategy, Component, forwardRef, input, output, signal } from '@angular/core';
import { type ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import type { ChoiceItem } from '../choice/choice-item';

type Code = ChoiceItem['code'];

let groupCount = 0;

/** A row of pictures of which one is chosen, such as faces for a rating. */
@Component({
  selector: 'tlm-icon-radio-group',
  imports: [IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div role="radiogroup" [attr.aria-label]="label() | translate">
      @for (item of items(); track item.code) {
        <label [class.selected]="item.code === value()" [class.disabled]="disabled()">
          <input
            type="radio"
            class="visually-hidden"
            [name]="nativeName"
            [checked]="item.code === value()"
            [disabled]="disabled()"
            [attr.aria-label]="item.title | translate"
            (change)="choose(item.code)"
          />
          <tlm-icon [name]="'assets/icons/' + item.code + '.svg'" />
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

  protected choose(code: Code): void {
    if (this.disabled() || code === this.value()) return;
    this.value.set(code);
    this.onTouched();
    this.onChange(code);
    this.tlmChange.emit({ value: code });
  }
}
