/*
 * Checks links from their text to the pages they open. The first three tables call the plain
 * functions for the kind of a link, the parts of a trigger link and the target of a flow request.
 * The last group dispatches actions to the real link state with the services around it faked, and
 * writes what happens into one shared list, so that the order can be compared. Fake timers stand
 * in for the pauses between pages.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Actions, ofActionDispatched, provideStore, Store } from '@ngxs/store';
import { KeyboardService } from '@app/device/keyboard/keyboard.service';
import { KeyboardState } from '@app/device/keyboard/keyboard.state';
import {
  SymbolicLinksHandleInternalLinkRequest,
  SymbolicLinksHandleLinkRequest,
  SymbolicLinksHandleNotSupportedAction,
  SymbolicLinkType,
} from './symbolic-links.actions';
import { AlertCloseQuestion } from '../alert/alert.actions';
import { FlowFacade } from '../flow/flow.facade';
import { LoadingService } from '../loading/loading.service';
import { ModalService } from '../modal/modal.service';
import { NavigationService } from '../navigation/navigation.service';
import { kindOfLink, parseTriggerLink } from './link-text';
import { flowOfRequest } from './link-targets';
import { SymbolicLinksState } from './symbolic-links.state';

const { INTERNAL, EXTERNAL, DOCUMENT, TRIGGER, PHONE } = SymbolicLinkType;

it.each([
  ['DOCUMENTS', undefined, INTERNAL],
  ['services/documents/get?id=7', undefined, DOCUMENT],
  ['/services/documents/get?id=7', TRIGGER, DOCUMENT],
  ['https://brenholt.example', TRIGGER, EXTERNAL],
  ['HTTPS://brenholt.example', undefined, INTERNAL],
  ['tel:+41446681800', 'phone' as SymbolicLinkType, PHONE],
  ['flexForms?id=1', TRIGGER, TRIGGER],
])('the link %s given as %s is one of the kind %s', (url, given, kind) => {
  expect(kindOfLink(url, given)).toBe(kind);
});

// Values are decoded twice: 'A%2526B+C' becomes 'A%26B C' and then 'A&B C'. '100%25' becomes
// '100%', which can't be decoded again and is kept. The text 'null' turns into null, and a query
// without an equals sign asks for nothing.
it.each([
  ['tavElection', null],
  ['tavElection?7', null],
  ['tavElection?id=7&src=null', { type: 'tavElection', id: '7', source: null, args: { id: '7', src: null } }],
  ['trade?plan=A%2526B+C&exitTo=/main', { exitTo: '/main', args: { plan: 'A&B C', exitTo: '/main' } }],
  ['trade?share=100%25', { args: { share: '100%' } }],
])('the trigger link %s asks for %o', (url, request) => {
  const parsed = parseTriggerLink(url);
  if (request) {
    expect(parsed).toMatchObject(request);
  } else {
    expect(parsed).toBeNull();
  }
});

// PLAN_SUMMARY replaces the source ONBOARDING, while Election has no src to pass on and keeps it.
// The case usTaxForms expects its feature flag to be off. The last case runs in a circle and ends
// without a target.
it.each([
  ['PlanSummaryAction', { action: 'orderEntry', src: 'PLAN_SUMMARY' }, '/order-entry', 'orderEntry', 'PLAN_SUMMARY'],
  ['Election', { electionType: 'tavElection' }, '/tav-election', 'tavElection', 'ONBOARDING'],
  ['satisfactionSurvey', null, '/flex-forms/satisfactionSurvey', 'satisfactionSurvey', 'ONBOARDING'],
  ['anyServerTask', null, '/dynamic-task', 'anyServerTask', 'ONBOARDING'],
  ['usTaxForms', null, undefined],
  ['Election', {}, undefined],
  ['PlanSummaryAction', { action: 'Election', electionType: 'PlanSummaryAction' }, undefined],
])('a request for %s with %o opens %s', (type, args, url, ownType?: string, source?: string) => {
  const target = flowOfRequest({ type, args, source: 'ONBOARDING' });
  expect(target?.url).toBe(url);
  // Without an expected url both sides are undefined, so a refused request must not leave
  // parameters behind.
  expect(target?.queryParams).toEqual(url && expect.objectContaining({ type: ownType, source }));
});

describe('following a link', () => {
  let store: Store;
  let steps: unknown[];
  // Fake navigation doesn't change this url, so a test sets it by hand to stand on another page.
  const router = { url: '/main/tabs/overview' };
  const count = () => store.selectSnapshot(SymbolicLinksState.getPendingNavigationCount);
  const navigateForward = vi.fn();

  beforeEach(() => {
    vi.useFakeTimers();
    router.url = '/main/tabs/overview';
    steps = [];
    // Noting the count at the moment of the call shows that it was lowered before the page opened,
    // not after. The reset also removes a rejection left by an earlier test.
    navigateForward.mockReset().mockImplementation(async (url: string) => steps.push([url, count()]));
    // Empty services are enough as long as the keyboard is closed and no link here shows loading.
    // An overlay is always reported, so closing it belongs to every completed walk.
    TestBed.configureTestingModule({
      providers: [
        provideStore([SymbolicLinksState, KeyboardState]),
        { provide: Router, useValue: router },
        { provide: NavigationService, useValue: { navigateForward } },
        { provide: KeyboardService, useValue: {} },
        { provide: FlowFacade, useValue: {} },
        { provide: LoadingService, useValue: {} },
        {
          provide: ModalService,
          useValue: { getTopOverlay: async () => ({}), dismissAll: async () => steps.push('modal page closed') },
        },
      ],
    });
    store = TestBed.inject(Store);
  });
  afterEach(() => vi.useRealTimers());

  it('walks through the page in between, closes what lies over the page and counts what is to come', async () => {
    // The stream doesn't repeat past actions, so listening has to begin before the dispatch.
    TestBed.inject(Actions)
      .pipe(ofActionDispatched(AlertCloseQuestion))
      .subscribe(() => steps.push('question closed'));
    store.dispatch(new SymbolicLinksHandleLinkRequest('documents'));
    await vi.runAllTimersAsync();
    // One page is still to come while the page in between opens, and none when documents opens.
    const walk = [
      ['/main/tabs/more', 1],
      ['/main/tabs/more/documents', 0],
    ];
    expect(steps).toEqual(['question closed', ...walk, 'modal page closed']);

    steps = [];
    // Already on the last page, the walk is skipped, yet the question and the overlay are still
    // closed.
    router.url = '/main/tabs/more/documents';
    store.dispatch(new SymbolicLinksHandleLinkRequest('LIBRARY/DOCUMENTS'));
    await vi.runAllTimersAsync();
    expect(steps).toEqual(['question closed', 'modal page closed']);
  });

  it('tells of a page that can not be opened and counts no more pages', async () => {
    // The count stands at 1 when the first page is refused; it must return to 0 even though the
    // walk breaks off.
    navigateForward.mockRejectedValue(new Error('refused'));
    const failed = vi.fn();
    store.dispatch(new SymbolicLinksHandleInternalLinkRequest('DOCUMENTS')).subscribe({ error: failed });
    await vi.runAllTimersAsync();
    expect(failed).toHaveBeenCalled();
    expect(count()).toBe(0);
  });

  it('opens nothing that holds a script', () => {
    // With null as the opened window there is no opener to clear.
    const open = vi.spyOn(window, 'open').mockReturnValue(null);
    const refused = vi.fn();
    TestBed.inject(Actions).pipe(ofActionDispatched(SymbolicLinksHandleNotSupportedAction)).subscribe(refused);
    // The blank in front and the tab inside the second address are removed before its scheme is
    // compared.
    for (const url of ['javascript:alert(1)', ' java\tscript:alert(1)', 'data:text/html,hello']) {
      store.dispatch(new SymbolicLinksHandleLinkRequest(url, EXTERNAL));
    }
    expect(open).not.toHaveBeenCalled();
    expect(refused).toHaveBeenCalledTimes(3);
    // Schemes of other apps stay allowed; this one fits no known beginning, so the given kind
    // EXTERNAL holds.
    store.dispatch(new SymbolicLinksHandleLinkRequest('itms-apps://apps.example/id1', EXTERNAL));
    expect(open.mock.lastCall?.slice(0, 2)).toEqual(['itms-apps://apps.example/id1', '_system']);
  });
});
