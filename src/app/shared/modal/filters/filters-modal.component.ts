import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { FiltersFacade } from '@app/interaction/filters/filters.facade';
import { filterKinds, type FilterChip, type FilterType } from '@app/interaction/filters/filters.types';
import { OwnModalPage } from '@app/interaction/modal/own-modal-page';
import { ButtonComponent } from '../../page/button/button.component';
import { LoadableDirective } from '../../page/button/loadable.directive';
import { ModalPageComponent } from '../modal-page.component';
import { FilterGroupComponent } from './filter-group.component';
import { TypeFiltersComponent } from './type-filters.component';
import { YearFiltersComponent } from './year-filters.component';

/** Narrows a list by the kinds of filters that it offers; the list changes when the results are asked for. */
@Component({
  selector: 'tlm-filters-modal',
  imports: [
    ButtonComponent,
    FilterGroupComponent,
    LoadableDirective,
    ModalPageComponent,
    TranslatePipe,
    TypeFiltersComponent,
    YearFiltersComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let state = viewState();
    <tlm-modal-page [title]="filterModalTitle()">
      @for (group of state.groups; track group.type) {
        <tlm-filter-group
          [title]="filterTitles()[group.type] ?? filterKinds[group.type].title"
          [canClear]="group.hasSelection"
          (tlmClear)="clearFilters(group.type)"
        >
          @if (filterKinds[group.type].look === 'row') {
            <tlm-year-filters [chips]="group.chips" (tlmFilterSelected)="filterSelected($event)" />
          } @else {
            <tlm-type-filters
              [chips]="group.chips"
              [filterItemPrefix]="filterItemPrefixes()[group.type] ?? ''"
              (tlmFilterSelected)="filterSelected($event)"
            />
          }
        </tlm-filter-group>
      }
      <tlm-button footer tlmLoadable kind="boss" name="flow-main" (tlmClick)="showResults()">{{
        getFooterButtonLabel(state.selectedFiltersCount) | translate: { args: [state.filteredItems.length] }
      }}</tlm-button>
    </tlm-modal-page>
  `,
})
export class FiltersModalComponent {
  readonly filterModalTitle = input('');
  /** Translation keys in place of the usual titles. */
  readonly filterTitles = input<Partial<Record<FilterType, string>>>({});
  /** Each makes translation keys of the values of one kind. */
  readonly filterItemPrefixes = input<Partial<Record<FilterType, string>>>({});

  protected readonly filterKinds = filterKinds;
  private readonly facade = inject(FiltersFacade);
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  private readonly ownPage = inject(OwnModalPage);

  protected getFooterButtonLabel(selectedFiltersCount: number): string {
    return selectedFiltersCount > 0 ? 'global.button.ShowResults' : 'global.button.ShowAll';
  }

  protected filterSelected(chip: FilterChip): void {
    this.facade.filterSelected(chip);
  }

  protected clearFilters(type: FilterType): void {
    this.facade.clearFilters(type);
  }

  protected showResults(): void {
    this.facade.applyFilterResults();
    void this.ownPage.close();
  }
}
