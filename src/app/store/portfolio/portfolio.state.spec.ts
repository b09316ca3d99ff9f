/*
 * Drives PortfolioState through a real store with a stubbed WebApiService: a test queues an
 * answer, dispatches a fetch and reads the selectors. Answers made with of() arrive during the
 * dispatch, so nothing has to be awaited; Subjects stand in where the order of the answers
 * matters. Store and stub are set up anew before each test, so no figures carry over.
 */
import { TestBed } from '@angular/core/testing';
import { provideStore, Store } from '@ngxs/store';
import { of, Subject, throwError } from 'rxjs';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { ReloadComponentReloadFailedComponent } from '@app/interaction/loading/reload-component.actions';
import { PortfolioSummaryFetch, PortfolioSummarySetSelectedPortfolio } from './portfolio.actions';
import { PortfolioState } from './portfolio.state';

const line = (amount: number, title = 'T') => ({ title, text: 'S', total: { amount } });
/**
 * The parts 500, 300 and 200 add up to the total of 1000, which gives round percentages; the line
 * of 0 is there to be left out.
 */
const compensation = {
  total: [line(1000)],
  available: [line(500), line(0), line(300)],
  locked: [line(200)],
  transactionActionStatus: 'ENABLED',
};
const pension = { total: [line(70)], available: [line(70)], locked: null };
/**
 * The second entry has no DATE, so its row must show a gap in the first place.
 */
const upcomingAssets = {
  metaData: {
    columns: [
      { attributeName: 'DATE', displayName: 'Release' },
      { attributeName: 'QUANTITY', displayName: 'Number' },
    ],
  },
  entries: [{ columns: { DATE: 'first', QUANTITY: 5 } }, { columns: { QUANTITY: 7 } }],
};

describe('the portfolio', () => {
  const webApi = { get: vi.fn() };
  let store: Store;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [{ provide: WebApiService, useValue: webApi }, provideStore([PortfolioState])],
    });
    // Also clears the number of calls, which a later test compares with 1.
    webApi.get.mockReset();
    store = TestBed.inject(Store);
  });

  const fetch = (answer: unknown) => {
    webApi.get.mockReturnValueOnce(of(answer));
    store.dispatch(new PortfolioSummaryFetch());
  };
  // Undefined when there is no breakdown group at all, as for a pension portfolio.
  const sections = () => store.selectSnapshot(PortfolioState.getPortfolioBreakdownData)[0]?.breakdownDataEntries;

  it('divides into what is available and locked, without what is empty', () => {
    fetch({ portfolioGroups: { COMPENSATION_PLAN: compensation } });
    // The line of 0 goes before the numbering, so 300 becomes available-1 and not available-2. Its
    // share is 300 / 1000 * 100 = 30.
    expect(sections()?.map(({ cssClass, volumePct }) => [cssClass, volumePct])).toEqual([
      ['available-0', 50],
      ['available-1', 30],
      ['locked-0', 20],
    ]);
    expect(store.selectSnapshot(PortfolioState.isPortfolioBreakdownDataAvailable)).toBe(true);
    // The parts are still positive here, but without a positive total there is nothing to take
    // shares of.
    fetch({ portfolioGroups: { COMPENSATION_PLAN: { ...compensation, total: [line(0)] } } });
    expect(store.selectSnapshot(PortfolioState.isPortfolioBreakdownDataAvailable)).toBe(false);
  });

  it('selects the first of several with every answer; only share plans have parts and a schedule', () => {
    // The pension plan comes first in the object and is therefore selected, although the state
    // starts out with COMPENSATION_PLAN.
    fetch({ portfolioGroups: { PENSION_PLAN: pension, COMPENSATION_PLAN: compensation }, upcomingAssets });
    expect(store.selectSnapshot(PortfolioState.getSelectedPortfolio)).toBe(pension);
    expect(store.selectSnapshot(PortfolioState.getPortfolioKeys)).toEqual(['PENSION_PLAN', 'COMPENSATION_PLAN']);
    // The pension portfolio has a total of 70, yet this selector answers for the compensation plan
    // alone.
    expect(store.selectSnapshot(PortfolioState.portfolioTotalAmount)).toBeNull();
    expect(sections()).toBeUndefined();
    // The schedule has been loaded with this answer; only the selected key hides it, as the switch
    // below shows.
    expect(store.selectSnapshot(PortfolioState.isVestingScheduleAvailable)).toBe(false);

    store.dispatch(new PortfolioSummarySetSelectedPortfolio('COMPENSATION_PLAN'));
    expect(store.selectSnapshot(PortfolioState.portfolioTotalAmount)).toBe(1000);
    expect(store.selectSnapshot(PortfolioState.isVestingScheduleAvailable)).toBe(true);
    // A new answer drops the choice made above and selects its first portfolio again.
    fetch({ portfolioGroups: { PENSION_PLAN: pension, COMPENSATION_PLAN: compensation } });
    expect(store.selectSnapshot(PortfolioState.getSelectedPortfolioKey)).toBe('PENSION_PLAN');
  });

  it('lists the assets to come each value in its column', () => {
    fetch({ portfolioGroups: {}, upcomingAssets });
    // The attribute name QUANTITY brings the fixed label, in place of the display name "Number".
    const quantity = (value: number) => ({ label: 'global.unit.GenericUnit_UNIT_MANY', value });
    expect(store.selectSnapshot(PortfolioState.getVestingDetail)).toEqual([
      { index: 0, entries: [{ label: 'Release', value: 'first' }, quantity(5)] },
      { index: 1, entries: [null, quantity(7)] },
    ]);
    // Columns without any entry give null, not an empty table.
    fetch({ portfolioGroups: {}, upcomingAssets: { ...upcomingAssets, entries: [] } });
    expect(store.selectSnapshot(PortfolioState.getVestingDetail)).toBeNull();
  });

  // The groups are absent, empty, or hold a portfolio without lines. In the last case a portfolio
  // is selected, but its total is still null.
  it.each([{}, { portfolioGroups: {} }, { portfolioGroups: { COMPENSATION_PLAN: {} } }])(
    'bears the answer %j',
    (answer) => {
      fetch(answer);
      expect(store.selectSnapshot(PortfolioState.isLoading)).toBe(false);
      expect(store.selectSnapshot(PortfolioState.portfolioTotalAmount)).toBeNull();
      expect(store.selectSnapshot(PortfolioState.isPortfolioBreakdownDataAvailable)).toBe(false);
    },
  );

  it.each([undefined, null, []])('takes the answer %j for a failure, not for an empty portfolio', (answer) => {
    fetch({ portfolioGroups: { COMPENSATION_PLAN: compensation } });
    webApi.get.mockReturnValueOnce(of(answer));
    store.dispatch(new PortfolioSummaryFetch()).subscribe({ error: () => undefined });
    expect(store.selectSnapshot(PortfolioState.getFailed)).toBe(true);
    expect(store.selectSnapshot(PortfolioState.isLoading)).toBe(false);
    // Compares by identity: the portfolio from before the failure is still the one in the store.
    expect(store.selectSnapshot(PortfolioState.getSelectedPortfolio)).toBe(compensation);
  });

  it('keeps its figures when a refresh fails and fetches again only then', () => {
    fetch({ portfolioGroups: { COMPENSATION_PLAN: compensation } });
    // Nothing has failed so far, so this must not lead to a second request.
    store.dispatch(new ReloadComponentReloadFailedComponent());
    expect(webApi.get).toHaveBeenCalledTimes(1);

    webApi.get.mockReturnValueOnce(throwError(() => ({ Message: 'M' })));
    const failed = vi.fn();
    store.dispatch(new PortfolioSummaryFetch()).subscribe({ error: failed });
    expect(failed).toHaveBeenCalled();
    expect(store.selectSnapshot(PortfolioState.getFailed)).toBe(true);
    expect(store.selectSnapshot(PortfolioState.getSelectedPortfolio)).toBe(compensation);

    webApi.get.mockReturnValueOnce(of({ portfolioGroups: { PENSION_PLAN: pension } }));
    // The same action now does fetch, because the last request failed; its success also clears the
    // failure.
    store.dispatch(new ReloadComponentReloadFailedComponent());
    expect(store.selectSnapshot(PortfolioState.getFailed)).toBe(false);
    expect(store.selectSnapshot(PortfolioState.getSelectedPortfolio)).toBe(pension);
  });

  it('never shows older figures than those asked for last', () => {
    const [before, after] = [new Subject(), new Subject()];
    // The answers are handed out in the order of the requests: "before" belongs to the first
    // fetch, "after" to the second.
    webApi.get.mockReturnValueOnce(before).mockReturnValueOnce(after);
    store.dispatch([new PortfolioSummaryFetch(), new PortfolioSummaryFetch()]);
    after.next({ portfolioGroups: { COMPENSATION_PLAN: compensation } });
    // The first request answers last. Taking its answer would put the pension plan in place of the
    // newer figures.
    before.next({ portfolioGroups: { PENSION_PLAN: pension } });
    expect(store.selectSnapshot(PortfolioState.getSelectedPortfolio)).toBe(compensation);
    expect(store.selectSnapshot(PortfolioState.isLoading)).toBe(false);
  });
});
