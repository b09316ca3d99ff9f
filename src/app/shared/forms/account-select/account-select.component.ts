/*
 * Shows a title, a select and the select's error message for one field of a form group that the
 * parent owns. Nothing is shown until the account input holds a value, whose list fills the select
 * and whose flag disables it. The name ties the parts together: the select gets it, and it finds
 * the control whose errors appear below. A chosen item is passed on unchanged to the parent.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { type FormGroup, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import type { AccountsForSelect } from '@app/interaction/lookup-list/accounts-for-select';
import { ListDisplayType, type LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { findControl } from '../model';
import { SelectComponent } from '../select/select.component';
import { InlineFieldErrorComponent } from '../validation/inline-field-error.component';

/** The account that money or shares go to, under a title of its own. */
@Component({
  selector: 'tlm-account-select',
  imports: [InlineFieldErrorComponent, ReactiveFormsModule, SelectComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (account(); as account) {
      <ng-container [formGroup]="form()">
        <p class="P2">{{ title() | translate }}</p>
        <tlm-select
          [optionList]="account.accountList"
          [name]="name()"
          [listTitle]="title()"
          [label]="label()"
          [permanentLabel]="false"
          [listDisplayType]="simpleList"
          [disabled]="!!account.disabled"
          (tlmSelectItem)="tlmSelectItem.emit($event)"
        />
        <tlm-inline-field-error [control]="control()" />
      </ng-container>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    p {
      margin-block-end: 8px;
    }
  `,
  // A translation key is no tooltip.
  host: { '[attr.title]': 'null' },
})
export class AccountSelectComponent {
  readonly form = input.required<FormGroup>();
  readonly name = input.required<string>();
  /**
   * A translation key, used twice: translated above the field, and handed on as it is for the
   * title of the list.
   */
  readonly title = input('');
  readonly label = input('');
  readonly account = input<AccountsForSelect | null>();
  readonly tlmSelectItem = output<LookupListItem>();

  protected readonly control = computed(() => findControl(this.form(), this.name()));
  /**
   * A template reaches only members of its component, so the enum value needs a field here.
   */
  protected readonly simpleList = ListDisplayType.SIMPLE;
}
