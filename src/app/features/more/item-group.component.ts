/*
 * Shows a group's translated title above one button for each item, and hands a clicked item to the
 * parent as a whole object. It doesn't navigate itself; the more page passes the item on to its
 * facade.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { MoreItem, MoreItemGroup } from '@app/store/more/more-items';
import { IconComponent } from '@app/shared/page/icon/icon.component';

/** A titled list of rows that lead somewhere. */
@Component({
  selector: 'tlm-item-group',
  imports: [IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2 class="group-title">{{ group().title | translate }}</h2>
    <div class="rows">
      @for (item of group().items; track item.title) {
        <button type="button" class="row-item" (click)="tlmItemClick.emit(item)">
          <tlm-icon [name]="item.iconPath" />
          <span>
            {{ item.title | translate }}
            @if (item.subtitle; as subtitle) {
              <small class="P2">{{ subtitle | translate }}</small>
            }
          </span>
          <tlm-icon name="chevron-forward" />
        </button>
      }
    </div>
  `,
  styles: `
    small {
      display: block;
    }
  `,
})
export class ItemGroupComponent {
  /**
   * The rows are tracked by item title, so titles have to be unique within a group. An item
   * without a subtitle shows just its title.
   */
  readonly group = input.required<MoreItemGroup>();
  readonly tlmItemClick = output<MoreItem>();
}
