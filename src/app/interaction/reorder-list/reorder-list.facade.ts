import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import { firstValueFrom } from 'rxjs';
import { LoadingService } from '../loading/loading.service';
import {
  ReorderListApplyReorderListResults,
  ReorderListMoveItemInActiveList,
  ReorderListMoveItemToActiveList,
  ReorderListMoveItemToInactiveList,
  type ReorderListEntry,
} from './reorder-list.actions';
import { ReorderListState } from './reorder-list.state';

const getViewState = createModelSelector({
  activeList: ReorderListState.getActiveList,
  inactiveList: ReorderListState.getInactiveList,
});

@Injectable({ providedIn: 'root' })
export class ReorderListFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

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

  /** Completes once the owner of the list has stored the result, and fails with it. */
  async applyReorderListResults(target: string): Promise<void> {
    const content = this.store.selectSnapshot(ReorderListState.getState);
    await firstValueFrom(this.loadingService.dispatch(new ReorderListApplyReorderListResults(content), { target }));
  }
}
