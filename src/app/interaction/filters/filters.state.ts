import { Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { FiltersClearFilters, FiltersInitializeFilters, FiltersUpdateFilters } from './filters.actions';
import { filterKinds, filterTypes, type FilterChip, type FilterItem, type FilterSource } from './filters.types';

export interface FiltersStateModel {
  items: readonly FilterItem[];
  filters: readonly FilterChip[];
  source: FilterSource | null;
}

type FiltersContext = StateContext<FiltersStateModel>;

/** The list that is being filtered and the chips chosen so far. */
@State<FiltersStateModel>({ name: 'filters', defaults: { items: [], filters: [], source: null } })
@Injectable()
export class FiltersState {
  @Selector()
  static getState(state: FiltersStateModel): FiltersStateModel {
    return state;
  }

  @Selector()
  static getFilters(state: FiltersStateModel): readonly FilterChip[] {
    return state.filters;
  }

  @Selector()
  static getFilterSource(state: FiltersStateModel): FilterSource | null {
    return state.source;
  }

  /** Chips of one group widen the selection, groups narrow it; a group without a chosen chip restricts nothing. */
  @Selector()
  static getFilteredItems({ items, filters }: FiltersStateModel): FilterItem[] {
    const groups = filterTypes
      .map((type) => ({
        field: filterKinds[type].field,
        chosen: filters.filter((chip) => chip.type === type && chip.isSelected),
      }))
      .filter(({ chosen }) => chosen.length);
    return items.filter((item) =>
      groups.every(({ field, chosen }) => chosen.some(({ fieldName }) => fieldName === item[field])),
    );
  }

  @Action(FiltersInitializeFilters)
  initializeFilters(context: FiltersContext, { payload }: FiltersInitializeFilters): void {
    context.setState({ items: payload.items, filters: payload.filters, source: payload.source });
  }

  @Action(FiltersUpdateFilters)
  updateFilters(context: FiltersContext, { filter }: FiltersUpdateFilters): void {
    const { filters } = context.getState();
    const position = filters.findIndex(({ fieldName, type }) => fieldName === filter.fieldName && type === filter.type);
    if (position >= 0) {
      context.patchState({ filters: filters.with(position, { ...filter, isSelected: !filter.isSelected }) });
    }
  }

  @Action(FiltersClearFilters)
  clearFilters(context: FiltersContext, { type }: FiltersClearFilters): void {
    context.patchState({
      filters: context
        .getState()
        .filters.map((chip) => (chip.type === type && chip.isSelected ? { ...chip, isSelected: false } : chip)),
    });
  }
}
