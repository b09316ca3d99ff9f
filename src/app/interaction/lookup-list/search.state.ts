import { Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { LookupListItem } from './lookup-list-item';
import { SearchSetSelectedItem } from './search.actions';

export interface SearchStateModel {
  selectedItem: LookupListItem | null;
}

/** The entry that was last picked in any list. */
@State<SearchStateModel>({ name: 'search', defaults: { selectedItem: null } })
@Injectable()
export class SearchState {
  @Selector()
  static getLastSelectedItem(state: SearchStateModel): LookupListItem | null {
    return state.selectedItem;
  }

  @Action(SearchSetSelectedItem)
  setSelectedItem(context: StateContext<SearchStateModel>, { payload }: SearchSetSelectedItem): void {
    context.setState({ selectedItem: payload });
  }
}
