import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { BuildConfig } from '@app/base/settings/build-config';
import type { FilterChip } from '@app/interaction/filters/filters.types';

/** A group of chips as one row of buttons. */
@Component({
  selector: 'tlm-year-filters',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div class="years" [class.has-scrollbar]="hasScrollbar">
      @for (chip of chips(); track chip.fieldName) {
        <button type="button" [attr.aria-pressed]="chip.isSelected" (click)="tlmFilterSelected.emit(chip)">
          {{ chip.fieldName }}
        </button>
      }
    </div>
  `,
  styles: `
    .years {
      display: grid;
      grid-auto-columns: minmax(5rem, 1fr);
      grid-auto-flow: column;
      gap: 8px;
      margin-inline: calc(-4px - var(--inset));
      padding: 4px calc(4px + var(--inset)) 8px;
      overflow-x: auto;
      scrollbar-width: none;
    }
    .has-scrollbar {
      scrollbar-width: thin;
    }
    button {
      min-height: 44px;
      padding: 0 12px;
      border: 1px solid var(--medium);
      border-radius: var(--r-control);
      background: none;
      color: var(--text);
      font: inherit;
      letter-spacing: inherit;
      cursor: pointer;
    }
    button[aria-pressed='true'] {
      border-color: var(--ink);
      background: var(--ink);
      color: var(--on-dark);
      font-weight: 600;
    }
  `,
})
export class YearFiltersComponent {
  readonly chips = input.required<readonly FilterChip[]>();
  readonly tlmFilterSelected = output<FilterChip>();

  protected readonly hasScrollbar = BuildConfig.isAdminView;
}
