import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngxs/store';
import { firstValueFrom } from 'rxjs';
import { ExceptionClearAll } from '@app/server/errors/exception.actions';
import {
  ReorderListApplyReorderListResults,
  ReorderListMoveItemInActiveList,
  ReorderListMoveItemToActiveList,
  ReorderListMoveItemToInactiveList,
  type ReorderListEntry,
} from './reorder-list.actions';
import { ReorderListState } from './reorder-list.state';

const getViewState = createSelector(
  [ReorderListState.getActiveList, ReorderListState.getInactiveList],
  (activeList, inactiveList) => ({ activeList, inactiveList }),
);

@Injectable({ providedIn: 'root' })
export class ReorderListFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);

  moveItemInActiveList(from: number, to: number): void {
    this.store.dispatch(new ReorderListMoveItemInActiveList(from, to));
  }

  moveItemToActiveList(entry: ReorderListEntry): void {
    this.store.dispatch(new ReorderListMoveItemToActiveList(entry));
  }

  moveItemToInactiveList(entry: ReorderListEntry): void {
    this.store.dispatch(new ReorderListMoveItemToInactiveList(entry));
  }

  /** What the server said of an order that it refused must not turn up on another page. */
  clearMessages(): void {
    this.store.dispatch(new ExceptionClearAll());
  }

  /** Completes once the owner of the list has stored the result, and fails with it. */
  async applyReorderListResults(): Promise<void> {
    const content = this.store.selectSnapshot(ReorderListState.getState);
    await firstValueFrom(this.store.dispatch(new ReorderListApplyReorderListResults(content)));
  }
}
