import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonComponent } from '../../page/button/button.component';

/** The heading of a group of chips, with the button that clears them. */
@Component({
  selector: 'tlm-filter-group',
  imports: [ButtonComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div class="heading">
      <h2 class="T5">{{ title() | translate }}</h2>
      <tlm-button kind="worker" [state]="canClear() ? 'enabled' : 'disabled'" (tlmClick)="tlmClear.emit()">{{
        'global.button.Clear' | translate
      }}</tlm-button>
    </div>
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
      padding-block-end: 20px;
    }
    .heading {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      column-gap: 16px;
    }
  `,
})
export class FilterGroupComponent {
  readonly title = input.required<string>();
  readonly canClear = input.required<boolean>();
  readonly tlmClear = output<void>();
}
