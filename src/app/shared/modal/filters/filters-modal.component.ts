import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { FiltersFacade } from '@app/interaction/filters/filters.facade';
import { FilterType, type FilterChip } from '@app/interaction/filters/filters.types';
import { OwnModalPage } from '@app/interaction/modal/own-modal-page';
import { ButtonComponent } from '../../page/button/button.component';
import { LoadableDirective } from '../../page/button/loadable.directive';
import { ModalPageComponent } from '../modal-page.component';
import { TypeFiltersComponent } from './type-filters.component';
import { YearFiltersComponent } from './year-filters.component';

/** Narrows a list by year, type and status; the list changes when the results are asked for. */
@Component({
  selector: 'tlm-filters-modal',
  imports: [
    ButtonComponent,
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
      @if (state.yearFilters.length > 1) {
        <tlm-year-filters
          [title]="yearFilterTitle()"
          [yearFilters]="state.yearFilters"
          [selectedYearFilters]="state.selectedYearFilters"
          (tlmYearFilterSelected)="filterSelected($event)"
          (tlmClearYearFilters)="clearFilters(filterType.YEAR)"
        />
      }
      @if (state.typeFilters.length > 1) {
        <tlm-type-filters
          [title]="typeFilterTitle()"
          [typeFilters]="state.typeFilters"
          [selectedTypeFilters]="state.selectedTypeFilters"
          (tlmTypeFilterSelected)="filterSelected($event)"
          (tlmClearTypeFilters)="clearFilters(filterType.TYPE)"
        />
      }
      @if (state.statusFilters.length > 1) {
        <tlm-type-filters
          [title]="statusFilterTitle()"
          [typeFilters]="state.statusFilters"
          [selectedTypeFilters]="state.selectedStatusFilters"
          [filterItemPrefix]="statusFilterItemPrefix()"
          (tlmTypeFilterSelected)="filterSelected($event)"
          (tlmClearTypeFilters)="clearFilters(filterType.STATUS)"
        />
      }
      <tlm-button footer tlmLoadable kind="boss" name="flow-main" (tlmClick)="showResults()">{{
        getFooterButtonLabel(state.selectedFiltersCount) | translate: { args: [state.filteredItems.length] }
      }}</tlm-button>
    </tlm-modal-page>
  `,
})
export class FiltersModalComponent {
  readonly filterModalTitle = input('');
  readonly yearFilterTitle = input('global.title.YearFilter');
  readonly typeFilterTitle = input('global.title.TypeFilter');
  readonly statusFilterTitle = input('global.title.StatusFilter');
  /** Makes a translation key of a status. */
  readonly statusFilterItemPrefix = input('');

  protected readonly filterType = FilterType;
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
