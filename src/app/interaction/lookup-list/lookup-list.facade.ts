import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import { ListAddMoreListItems, ListClearFilter, ListFilter, ListSelectListItem } from './list.actions';
import { ListState } from './list.state';
import type { LookupListItem } from './lookup-list-item';

const getViewState = createModelSelector({
  selected: ListState.getSelectedListItem,
  list: ListState.getFilteredListItems,
  hasMoreItems: ListState.hasMoreFilteredListItems,
});

@Injectable({ providedIn: 'root' })
export class LookupListFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);

  selectListItem(item: LookupListItem): void {
    this.store.dispatch(new ListSelectListItem(item));
  }

  clearListFilter(): void {
    this.store.dispatch(new ListClearFilter());
  }

  filterListItems(text: string): void {
    this.store.dispatch(new ListFilter(text));
  }

  addMoreListItems(): void {
    this.store.dispatch(new ListAddMoreListItems());
  }
}
