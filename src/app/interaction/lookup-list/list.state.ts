import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { ListAddMoreListItems, ListClearFilter, ListFilter, ListLoadItems, ListSelectListItem } from './list.actions';
import type { LookupListItem } from './lookup-list-item';
import { searchList } from './search-list';

export interface ListStateModel {
  /** How many further pages are shown beyond the first. */
  currentPageIndex: number;
  completeList: readonly LookupListItem[];
  filteredList: readonly LookupListItem[];
  selected: LookupListItem | null;
}

type ListContext = StateContext<ListStateModel>;

const PAGE_SIZE = 100;
const shownCount = (state: ListStateModel) => PAGE_SIZE * (state.currentPageIndex + 1);

/** The list from which the participant is picking an entry. */
@State<ListStateModel>({
  name: 'list',
  defaults: { currentPageIndex: 0, completeList: [], filteredList: [], selected: null },
})
@Injectable()
export class ListState {
  private readonly translateService = inject(TranslateService);

  @Selector()
  static getFilteredListItems(state: ListStateModel): LookupListItem[] {
    return state.filteredList.slice(0, shownCount(state));
  }

  @Selector()
  static hasMoreFilteredListItems(state: ListStateModel): boolean {
    return state.filteredList.length > shownCount(state);
  }

  @Selector()
  static getSelectedListItem(state: ListStateModel): LookupListItem | null {
    return state.selected;
  }

  @Action(ListLoadItems)
  loadItems(context: ListContext, { payload }: ListLoadItems): void {
    context.patchState({ completeList: payload, filteredList: payload, currentPageIndex: 0 });
  }

  @Action(ListSelectListItem)
  selectListItem(context: ListContext, { payload }: ListSelectListItem): void {
    context.patchState({ selected: payload ?? null });
  }

  /** Titles may be translation keys: what counts is the text on screen. */
  @Action(ListFilter)
  filter(context: ListContext, { payload }: ListFilter): void {
    const toText = (text: string): string => this.translateService.instant(text);
    const filteredList = searchList(context.getState().completeList, payload, toText);
    context.patchState({ filteredList, currentPageIndex: 0 });
  }

  @Action(ListAddMoreListItems)
  addMoreListItems(context: ListContext): void {
    context.patchState({ currentPageIndex: context.getState().currentPageIndex + 1 });
  }

  @Action(ListClearFilter)
  clearFilter(context: ListContext): void {
    context.patchState({ filteredList: context.getState().completeList, currentPageIndex: 0 });
  }
}
