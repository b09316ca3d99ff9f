import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Action, provideStore, State, Store } from '@ngxs/store';
import { NEVER, of, Subject, throwError, type Observable } from 'rxjs';
import { CapabilitiesSetBootCapabilities } from '@app/server/session/capabilities.actions';
import { CapabilitiesState } from '@app/server/session/capabilities.state';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { ReorderListApplyReorderListResults } from '@app/interaction/reorder-list/reorder-list.actions';
import { ReorderListState } from '@app/interaction/reorder-list/reorder-list.state';
import { PreferencesSetPreferences } from '../preferences/preferences.actions';
import { SharePriceFetchAvailableSharePriceVehicles, SharePriceLoadSharePriceOptions } from './share-price.actions';
import { SharePriceState } from './share-price.state';

const save = vi.fn<(preferences: unknown) => Observable<unknown>>();

@State({ name: 'preferences' })
@Injectable()
class SavedPreferences {
  @Action(PreferencesSetPreferences)
  save(_: unknown, { preferences }: PreferencesSetPreferences) {
    return save(preferences);
  }
}

const vehicle = (code: string, preferred: boolean, priority?: number, name: string | null = code) => ({
  vehicle: code,
  vehicleDescription: name,
  preferred,
  priority,
});

describe('the share prices', () => {
  const webApi = { get: vi.fn() };
  let store: Store;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        { provide: WebApiService, useValue: webApi },
        provideStore([SharePriceState, CapabilitiesState, ReorderListState, SavedPreferences]),
      ],
    });
    webApi.get.mockReset().mockReturnValue(NEVER);
    save.mockReset().mockReturnValue(of(null));
    store = TestBed.inject(Store);
  });

  const fetch = (...entries: unknown[]) => {
    webApi.get.mockReturnValueOnce(of({ entries }));
    store.dispatch(new SharePriceFetchAvailableSharePriceVehicles());
  };
  const shown = () => store.selectSnapshot(SharePriceState.getSharePriceVehicles)?.map((shown) => shown.vehicle);
  const content = (source: string) => ({
    activeList: [
      { code: 'A', title: '' },
      { code: 'C', title: '' },
    ],
    inactiveList: [{ code: 'B', title: '' }],
    source,
  });

  it.each([
    ['NONE', false],
    [null, false],
    [undefined, false],
    ['none', true],
    ['FALSE', true],
    ['', true],
  ])('with the visibility %j are shown: %s', (value, isVisible) => {
    store.dispatch(
      new CapabilitiesSetBootCapabilities(value === undefined ? [] : [{ name: 'SHARE_PRICE_VISIBILITY', value }]),
    );
    expect(store.selectSnapshot(SharePriceState.isSharePriceVisible)).toBe(isVisible);
  });

  it('stand in the chosen order and are offered with the others by name', () => {
    expect(shown()).toBeUndefined();
    fetch(
      vehicle('B', true, 2),
      vehicle('x', false),
      vehicle('A', true, 1),
      vehicle('C', true, 2),
      vehicle('W', false),
    );
    expect(shown()).toEqual(['A', 'B', 'C']);
    store.dispatch(new SharePriceLoadSharePriceOptions());
    const { activeList, inactiveList, source } = store.selectSnapshot(ReorderListState.getState);
    const codes = [activeList, inactiveList].map((list) => list?.map(({ code }) => code));
    expect([...codes, source]).toEqual([['A', 'B', 'C'], ['W', 'x'], 'SHARE_PRICE_OPTIONS']);
  });

  it('are saved in their new order before they are fetched anew', () => {
    const saved = new Subject<null>();
    save.mockReturnValue(saved);
    const fetched = new Subject<unknown>();
    webApi.get.mockReturnValue(fetched);
    const applied = vi.fn();
    store.dispatch(new ReorderListApplyReorderListResults(content('ANOTHER')));
    expect(save).not.toHaveBeenCalled();

    store.dispatch(new ReorderListApplyReorderListResults(content('SHARE_PRICE_OPTIONS'))).subscribe(applied);
    expect(save).toHaveBeenCalledExactlyOnceWith([
      { type: 'SHARE_PRICE_VEHICLE', value: 'A', qualifier: '0' },
      { type: 'SHARE_PRICE_VEHICLE', value: 'C', qualifier: '1' },
    ]);
    expect(webApi.get).not.toHaveBeenCalled();
    saved.next(null);
    saved.complete();
    expect(applied).not.toHaveBeenCalled();
    fetched.next({ entries: [vehicle('A', true, 0), vehicle('C', true, 1)] });
    expect(applied).toHaveBeenCalledTimes(1);
    expect(shown()).toEqual(['A', 'C']);
  });

  it('keep a saved order when they cannot be fetched anew', () => {
    fetch(vehicle('A', false), vehicle('B', true, 0), vehicle('C', true, 1));
    webApi.get.mockReturnValue(throwError(() => ({ StatusCode: 500 })));
    const applied = vi.fn();
    store.dispatch(new ReorderListApplyReorderListResults(content('SHARE_PRICE_OPTIONS'))).subscribe(applied);
    expect(applied).toHaveBeenCalledTimes(1);
    expect(shown()).toEqual(['A', 'C']);
  });

  it('stay as they are when the order cannot be saved', () => {
    save.mockReturnValue(throwError(() => ({ Message: 'M' })));
    const failed = vi.fn();
    store.dispatch(new ReorderListApplyReorderListResults(content('SHARE_PRICE_OPTIONS'))).subscribe({ error: failed });
    expect(failed).toHaveBeenCalledTimes(1);
    expect(webApi.get).not.toHaveBeenCalled();
  });
});
