import { TestBed } from '@angular/core/testing';
import { Injectable } from '@angular/core';
import { Action, provideStore, State, Store } from '@ngxs/store';
import { throwError } from 'rxjs';
import {
  ReorderListApplyReorderListResults,
  ReorderListInitialize,
  type ReorderListContent,
} from './reorder-list.actions';
import { ReorderListFacade } from './reorder-list.facade';
import { ReorderListState } from './reorder-list.state';

const entry = (code: string) => ({ code, title: code });

@State({ name: 'owner' })
@Injectable()
class FailingOwnerState {
  @Action(ReorderListApplyReorderListResults)
  save(): unknown {
    return throwError(() => new Error('not saved'));
  }
}

describe('reorder list', () => {
  let facade: ReorderListFacade;
  let view: Pick<ReorderListContent, 'activeList' | 'inactiveList'>;
  const codes = () => [view.activeList, view.inactiveList].map((list) => list?.map(({ code }) => code).join(''));

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideStore([ReorderListState, FailingOwnerState])] });
    facade = TestBed.inject(ReorderListFacade);
    TestBed.inject(Store).dispatch(
      new ReorderListInitialize({
        activeList: ['c', 'a', 'd'].map(entry),
        inactiveList: ['e', 'b'].map(entry),
        source: 'TEST',
      }),
    );
    facade.viewState$.subscribe((state) => (view = state));
  });

  it('moves entries within the active list and between the lists', () => {
    expect(codes()).toEqual(['cad', 'be']);
    facade.moveItemInActiveList(0, 2);
    expect(codes()).toEqual(['adc', 'be']);
    facade.moveItemToInactiveList(entry('c'));
    facade.moveItemToActiveList(entry('b'));
    expect(codes()).toEqual(['adb', 'ce']);
    facade.moveItemToActiveList(entry('a'));
    expect(codes()).toEqual(['adb', 'ce']);
  });

  it('tells of an order that its owner could not save', async () => {
    await expect(facade.applyReorderListResults('done')).rejects.toThrow('not saved');
  });
});
