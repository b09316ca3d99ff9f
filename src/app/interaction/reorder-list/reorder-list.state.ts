import { Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { From } from '@app/base/sequences';
import {
  ReorderListInitialize,
  ReorderListMoveItemInActiveList,
  ReorderListMoveItemToActiveList,
  ReorderListMoveItemToInactiveList,
  type ReorderListContent,
  type ReorderListEntry,
} from './reorder-list.actions';

type ReorderListContext = StateContext<ReorderListContent>;
type Entries = readonly ReorderListEntry[] | null;

/** The list whose entries the participant is choosing and ordering. */
@State<ReorderListContent>({
  name: 'reorderList',
  defaults: { activeList: null, inactiveList: null, source: null },
})
@Injectable()
export class ReorderListState {
  @Selector()
  static getState(state: ReorderListContent): ReorderListContent {
    return state;
  }

  @Selector()
  static getActiveList(state: ReorderListContent): Entries {
    return state.activeList;
  }

  @Selector()
  static getInactiveList({ inactiveList }: ReorderListContent): Entries {
    return inactiveList && From(inactiveList).OrderBy(({ title }) => title?.toUpperCase());
  }

  @Action(ReorderListInitialize)
  initialize(context: ReorderListContext, { payload }: ReorderListInitialize): void {
    context.setState(payload);
  }

  @Action(ReorderListMoveItemInActiveList)
  moveItemInActiveList(context: ReorderListContext, move: ReorderListMoveItemInActiveList): void {
    const activeList = [...(context.getState().activeList ?? [])];
    const moved = activeList.splice(move.fromIndex, 1);
    activeList.splice(move.toIndex, 0, ...moved);
    context.patchState({ activeList });
  }

  @Action(ReorderListMoveItemToActiveList)
  moveItemToActiveList(context: ReorderListContext, { item }: ReorderListMoveItemToActiveList): void {
    const { activeList, inactiveList } = context.getState();
    const [others, joined] = moveEntry(item, inactiveList, activeList);
    context.patchState({ activeList: joined, inactiveList: others });
  }

  @Action(ReorderListMoveItemToInactiveList)
  moveItemToInactiveList(context: ReorderListContext, { item }: ReorderListMoveItemToInactiveList): void {
    const { activeList, inactiveList } = context.getState();
    const [others, joined] = moveEntry(item, activeList, inactiveList);
    context.patchState({ activeList: others, inactiveList: joined });
  }
}

/** Both lists after the entry has gone from the one to the end of the other. */
function moveEntry({ code }: ReorderListEntry, from: Entries, to: Entries): [Entries, Entries] {
  const entry = from?.find((candidate) => candidate.code === code);
  return from && entry ? [from.filter((other) => other !== entry), [...(to ?? []), entry]] : [from, to];
}
