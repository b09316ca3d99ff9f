/*
 * Runs PlanSummaryState in a real store against a stubbed WebApiService. The answers arrive during
 * the dispatch, so a snapshot can be read right after it. The steps share one store: the failures
 * are checked against the plans that the first answer left behind.
 */
import { TestBed } from '@angular/core/testing';
import { provideStore, Store } from '@ngxs/store';
import { of, throwError } from 'rxjs';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { PlanSummaryFetch } from './plan-summary.actions';
import { PlanSummaryState } from './plan-summary.state';

it('the plan summaries leave archived plans out of the list, but not out of reach', () => {
  const webApi = { get: vi.fn() };
  TestBed.configureTestingModule({
    providers: [{ provide: WebApiService, useValue: webApi }, provideStore([PlanSummaryState])],
  });
  const store = TestBed.inject(Store);
  const entries = [
    { id: '1', archiveStatus: 'FULLY_ARCHIVED' },
    { id: '2', archiveStatus: 'PARTIALLY_ARCHIVED' },
    { id: '3', archiveStatus: 'NON_ARCHIVED' },
  ];
  const activeIds = () => store.selectSnapshot(PlanSummaryState.getActivePlanSummaries).map(({ id }) => id);

  webApi.get.mockReturnValueOnce(of({ entries }));
  store.dispatch(new PlanSummaryFetch());
  expect(activeIds()).toEqual(['2', '3']);
  const find = store.selectSnapshot(PlanSummaryState.getPlanSummary);
  expect([find('1')?.id, find('4')]).toEqual(['1', undefined]);

  // An error and a missing body both count as failures, and neither may touch the plans already
  // held.
  for (const failure of [throwError(() => ({ Message: 'M' })), of(undefined)]) {
    webApi.get.mockReturnValueOnce(failure);
    store.dispatch(new PlanSummaryFetch()).subscribe({ error: () => undefined });
    expect(store.selectSnapshot(PlanSummaryState.getFailed)).toBe(true);
    expect(store.selectSnapshot(PlanSummaryState.isLoading)).toBe(false);
    expect(activeIds()).toEqual(['2', '3']);
  }

  // An object without entries is a valid answer, unlike a missing body, so here the list does
  // become empty.
  webApi.get.mockReturnValueOnce(of({}));
  store.dispatch(new PlanSummaryFetch());
  expect(activeIds()).toEqual([]);
});
