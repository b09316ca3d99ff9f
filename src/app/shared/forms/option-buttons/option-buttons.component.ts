import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonKind } from '@app/base/enums/button';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import type { ChoiceItem } from '../choice/choice-item';
import { FormFieldComponent } from '../field/form-field.component';

/** A large button for each choice. */
@Component({
  selector: 'tlm-option-buttons',
  imports: [ButtonComponent, LoadableDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (option of options(); track option.code) {
      <tlm-button
        tlmLoadable
        [name]="'option-button' + option.code"
        [kind]="$first ? mainKind : otherKind"
        (tlmClick)="choose(option.code)"
        >{{ option.title | translate }}</tlm-button
      >
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class OptionButtonsComponent extends FormFieldComponent {
  /** The choices, or their titles by code. */
  readonly members = input<readonly ChoiceItem[] | Readonly<Record<string, string>> | null>();
  readonly tlmOptionButtonClick = output<ChoiceItem['code']>();

  protected readonly mainKind = ButtonKind.BOSS;
  protected readonly otherKind = ButtonKind.MANAGER;
  protected readonly options = computed<readonly ChoiceItem[]>(() => {
    const members = this.members() ?? [];
    return Array.isArray(members) ? members : Object.entries(members).map(([code, title]) => ({ code, title }));
  });

  protected choose(code: ChoiceItem['code']): void {
    this.formControl()?.setValue(code);
    this.tlmOptionButtonClick.emit(code);
  }
}
