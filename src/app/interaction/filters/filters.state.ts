import { Injectable } from '@angular/core';
import { Action, createSelector, Selector, State, StateToken, type StateContext } from '@ngxs/store';
import { FiltersClearFilters, FiltersInitializeFilters, FiltersUpdateFilters } from './filters.actions';
import { FilterType, type FilterChip, type FilterItem, type FilterSource } from './filters.types';

export interface FiltersStateModel {
  items: readonly FilterItem[];
  filters: readonly FilterChip[];
  source: FilterSource | null;
}

const FILTERS_STATE = new StateToken<FiltersStateModel>('filters');

type FiltersContext = StateContext<FiltersStateModel>;

/** The list that is being filtered and the chips chosen so far. */
@State<FiltersStateModel>({ name: FILTERS_STATE, defaults: { items: [], filters: [], source: null } })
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

  static readonly getTypeFilters = chipsOf(FilterType.TYPE);
  static readonly getStatusFilters = chipsOf(FilterType.STATUS);
  static readonly getYearFilters = chipsOf(FilterType.YEAR);
  static readonly getSelectedTypeFilters = selectedChipsOf(FilterType.TYPE);
  static readonly getSelectedStatusFilters = selectedChipsOf(FilterType.STATUS);
  static readonly getSelectedYearFilters = selectedChipsOf(FilterType.YEAR);

  /** Chips of one group widen the selection, groups narrow it; a group without a chosen chip restricts nothing. */
  @Selector()
  static getFilteredItems({ items, filters }: FiltersStateModel): FilterItem[] {
    const chosen = (type: FilterType) => filters.filter((chip) => chip.type === type && chip.isSelected);
    const groups = [
      { chips: chosen(FilterType.TYPE), valueOf: (item: FilterItem) => item.type },
      { chips: chosen(FilterType.STATUS), valueOf: (item: FilterItem) => item.status },
      { chips: chosen(FilterType.YEAR), valueOf: (item: FilterItem) => item.year },
    ].filter(({ chips }) => chips.length);
    return items.filter((item) =>
      groups.every(({ chips, valueOf }) => chips.some(({ fieldName }) => fieldName === valueOf(item))),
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

function chipsOf(type: FilterType) {
  return createSelector([FILTERS_STATE], ({ filters }) => filters.filter((chip) => chip.type === type));
}

function selectedChipsOf(type: FilterType) {
  return createSelector([chipsOf(type)], (chips) => chips.filter((chip) => chip.isSelected));
}
