import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ListItemType, type LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { InnerHTMLDirective } from '../../page/html/inner-html.directive';
import { IconComponent } from '../../page/icon/icon.component';
import { FormattedPipe } from '../../page/pipes/formatted.pipe';

/** One row of a list to pick from: an entry, a command or a heading. */
@Component({
  selector: 'tlm-lookup-list-item',
  imports: [FormattedPipe, IconComponent, InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './lookup-list-item.component.html',
  styleUrl: './lookup-list-item.component.css',
  host: {
    '[attr.role]': `showSelection() ? 'presentation' : 'listitem'`,
    '[class.divider]': 'isDivider()',
    '[class.action]': 'isAction()',
  },
})
export class LookupListItemComponent {
  readonly item = input.required<LookupListItem>();
  readonly showSelection = input.required<boolean>();
  /** The entry has the code of the chosen one. */
  readonly isCurrent = input.required<boolean>();
  readonly tlmSelect = output<void>();

  protected readonly isDivider = computed(() => this.item().type === ListItemType.DIVIDER);
  protected readonly isAction = computed(() => this.item().type === ListItemType.ACTION);
  protected readonly isSelected = computed(
    () => this.showSelection() && !this.isAction() && !this.isDivider() && this.isCurrent(),
  );
}
