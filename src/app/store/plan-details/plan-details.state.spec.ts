import { TestBed } from '@angular/core/testing';
import { provideStore, Store, type TypedSelector } from '@ngxs/store';
import { of, Subject, throwError } from 'rxjs';
import { CapabilitiesState } from '@app/server/session/capabilities.state';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { ReloadComponentReloadFailedComponent } from '@app/interaction/loading/reload-component.actions';
import { PlanGroupsState } from '../plan-groups/plan-groups.state';
import type { PlanSummary } from '../plan-summary/plan-summary';
import { PlanSummaryFetch } from '../plan-summary/plan-summary.actions';
import { PlanSummaryState } from '../plan-summary/plan-summary.state';
import type { PlanDetails } from './plan-details';
import { PlanDetailsFetch, PlanDetailsRefresh, PlanDetailsSetPerformanceRangeType } from './plan-details.actions';
import { PlanDetailsState } from './plan-details.state';

const money = (amount: number) => ({ $type: 'Value', amount, precision: 100 });

describe('the open plan', () => {
  const webApi = { get: vi.fn(), post: vi.fn() };
  let store: Store;
  const select = <T>(selector: TypedSelector<T>): T => store.selectSnapshot(selector);
  const open = (details: PlanDetails, summary?: Partial<PlanSummary>): void => {
    webApi.get.mockReturnValue(of({ entries: summary ? [{ id: '1', ...summary }] : [] }));
    webApi.post.mockReturnValue(of(details));
    store.dispatch(new PlanSummaryFetch());
    store.dispatch(new PlanDetailsFetch('1'));
  };

  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: WebApiService, useValue: webApi },
        provideStore([PlanDetailsState, PlanSummaryState, PlanGroupsState, CapabilitiesState]),
      ],
    });
    store = TestBed.inject(Store);
  });

  it('takes no answer that belongs to another one', () => {
    const [slow, quick] = [new Subject<PlanDetails>(), new Subject<PlanDetails>()];
    webApi.post.mockReturnValueOnce(slow).mockReturnValueOnce(quick);
    const succeeded = vi.fn();
    store.dispatch(new PlanDetailsFetch('A')).subscribe({ next: succeeded, error: () => undefined });
    store.dispatch(new PlanDetailsFetch('B'));
    quick.next({ name: 'B', entries: [{ id: 'b', entries: [{ vestingPeriod: 'AVAIL' }] }] });
    slow.next({ name: 'A', entries: [{ id: 'a', entries: [{ vestingPeriod: 'AVAIL' }] }] });
    expect(select(PlanDetailsState.getPlanDetails)?.name).toBe('B');
    expect(select(PlanGroupsState.getPlanGroupsListItems).map(({ code }) => code)).toEqual(['b']);
    expect(succeeded).not.toHaveBeenCalled();

    webApi.post.mockReturnValueOnce(new Subject()).mockReturnValueOnce(throwError(() => ({ Message: 'M' })));
    store.dispatch(new PlanDetailsFetch('A'));
    store.dispatch(new PlanDetailsFetch('B')).subscribe({ error: () => undefined });
    expect([select(PlanDetailsState.isLoading), select(PlanDetailsState.getFailed)]).toEqual([false, true]);
  });

  it('leaves no group of before when it comes without any', () => {
    open({ entries: [{ id: 'sold', entries: [{ vestingPeriod: 'AVAIL' }] }] });
    open({ name: 'A', entries: null });
    expect(select(PlanGroupsState.getPlanGroupsListItems)).toEqual([]);
  });

  it('drops the figures of a range that newer ones have overtaken', () => {
    open({ name: 'first' });
    const range = new Subject<PlanDetails>();
    webApi.post.mockReturnValueOnce(range).mockReturnValueOnce(of({ name: 'refreshed' }));
    store.dispatch(new PlanDetailsSetPerformanceRangeType('YTD', null)).subscribe({ error: () => undefined });
    store.dispatch(new PlanDetailsRefresh());
    range.next({ name: 'of the range' });
    expect(select(PlanDetailsState.getPlanDetails)?.name).toBe('refreshed');
  });

  it('is asked for again only once it was asked for, and reloaded only after a failure', () => {
    store.dispatch(new PlanDetailsRefresh());
    expect(webApi.post).not.toHaveBeenCalled();
    open({ name: 'A' });
    store.dispatch(new ReloadComponentReloadFailedComponent());
    expect(webApi.post).toHaveBeenCalledTimes(1);
    // Nobody must read that a plan holds nothing because its answer was empty.
    open({});
    store.dispatch(new ReloadComponentReloadFailedComponent());
    expect(webApi.post).toHaveBeenCalledTimes(3);
  });

  it.each([
    [{ AVAILABLE: 100, LOCKED: 0 }, 'fully-available', ['Available available-0']],
    [{ AVAILABLE: 0, LOCKED: 0 }, null, []],
    [{ LOCKED: 5, AVAILABLE: 100 }, 'mixed', ['Available available-0', 'Locked locked-0']],
    [{ LOCKED_SUBJECT_TO_PERFORMANCE: 50 }, 'fully-locked', ['Locked locked-0']],
  ])('of %o is %s and divides into %o', (amounts, status, lines) => {
    const entries = Object.entries(amounts).map(([type, amount]) => ({ type, value: money(amount) }));
    open({}, { entries: [{ type: 'TOTAL', value: money(200) }, ...entries] });
    expect(select(PlanDetailsState.getPlanTotalSet)).toBe(status);
    const shown = select(PlanDetailsState.getByValuePlanBreakdownData)?.breakdownDataEntries ?? [];
    expect(shown.map(({ title, cssClass }) => `${title.split('.').at(-1)} ${cssClass}`)).toEqual(lines);
    expect(select(PlanDetailsState.isBreakdownDataAvailable)).toBe(lines.length > 0);
  });

  it('lists its instruments from the last one on, in shades of the plan’s colour', () => {
    const series = [
      { item1: 'A', item2: { value: money(30) } },
      { item1: 'B', item2: { value: money(70) } },
    ];
    open({ entries: [{ id: '1', chart: { series } }] });
    const [byType] = select(PlanDetailsState.getPlanBreakdownData);
    expect(byType.breakdownDataEntries).toMatchObject([
      { title: 'B', volumePct: 70, cssClass: 'plan1-group2-entry1' },
      { title: 'A', volumePct: 30, cssClass: 'plan1-group2-entry2' },
    ]);
  });

  const transact = 'portfolioSummary.button.Transact';
  const action = (title: string, code?: string) => ({ title, id: 7, action: code ? { action: code } : null });
  it.each([
    [undefined, true, false, [transact]],
    [{ transactionActionStatus: 'HIDDEN' }, false, false, [transact]],
    [{ transactionActionStatus: 'ENABLED', planActions: [] }, true, true, [transact]],
    [
      { transactionActionStatus: 'HIDDEN', planActions: [action('Own'), null, action('Sell', 'sell')] },
      true,
      true,
      [transact, 'Sell'],
    ],
    [{ planActions: [action('Own')] }, true, true, ['Own']],
  ])('with %o has its transactions visible: %s, enabled: %s, as %o', (summary, visible, enabled, labels) => {
    open({}, summary as Partial<PlanSummary>);
    expect(select(PlanDetailsState.getTransactionActionVisibility)).toBe(visible);
    const list = select(PlanDetailsState.getTransactionActionList);
    expect([list.enabled, list.actions.map(({ label }) => label)]).toEqual([enabled, labels]);
  });
});
