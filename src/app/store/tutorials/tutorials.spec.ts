/*
 * Runs the tutorial service against the real states and the browser's storage, with navigation and
 * the modal replaced by fakes. Each test pushes addresses into a subject, moves a fake clock past
 * the waits, and then looks at which tutorials were offered and what was stored.
 */
import { TestBed } from '@angular/core/testing';
import { Platform } from '@ionic/angular/platform';
import { provideStore, Store } from '@ngxs/store';
import { Subject } from 'rxjs';
import { CapabilitiesState } from '@app/server/session/capabilities.state';
import { browserDeviceServices } from '@app/device/browser-device-services';
import { SecureStorageState } from '@app/device/secure-storage/secure-storage.state';
import { SymbolicLinksToCountFrowardNavigation } from '@app/interaction/symbolic-links/symbolic-links.actions';
import { ModalService } from '@app/interaction/modal/modal.service';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { SymbolicLinkService } from '@app/interaction/symbolic-links/symbolic-link.service';
import { SymbolicLinksState } from '@app/interaction/symbolic-links/symbolic-links.state';
import { ToastService } from '@app/interaction/toast/toast.service';
import { PushNotificationsState } from '../push-notifications/push-notifications.state';
import { TutorialService } from './tutorial.service';
import { TutorialsState } from './tutorials.state';

/**
 * The entry in localStorage that holds the ids of completed tutorials, separated by commas.
 */
const stored = 'tlm3-complete-tutorials';
const overview = '/main/tabs/overview';
const sharePrice = '/main/tabs/overview/share-price-details';

describe('Tutorials', () => {
  let store: Store;
  let service: TutorialService;
  let navigationEnd$: Subject<string>;
  const openModalPage = vi.fn();
  // The ids from all opened sheets in order of opening, so it also shows a sheet that was opened
  // too often.
  const offered = () =>
    openModalPage.mock.calls.flatMap(([{ componentProps }]) => componentProps.tutorials.map(({ id }: never) => id));

  async function start(text?: string): Promise<void> {
    vi.useFakeTimers();
    localStorage.clear();
    // Has to be in place before initialize, which reads the storage.
    if (text) {
      localStorage.setItem(stored, text);
    }
    navigationEnd$ = new Subject();
    openModalPage.mockReset().mockResolvedValue({ onWillDismiss: async () => ({}) });
    // A height of 801 lies just above the limit for small screens, hence the 66% expected below.
    TestBed.configureTestingModule({
      providers: [
        provideStore([
          TutorialsState,
          SecureStorageState,
          CapabilitiesState,
          PushNotificationsState,
          SymbolicLinksState,
        ]),
        browserDeviceServices(),
        { provide: NavigationService, useValue: { navigationEnd$ } },
        { provide: ModalService, useValue: { openModalPage } },
        { provide: SymbolicLinkService, useValue: {} },
        { provide: ToastService, useValue: {} },
        { provide: Platform, useValue: { height: () => 801, is: () => false } },
      ],
    });
    store = TestBed.inject(Store);
    service = TestBed.inject(TutorialService);
    service.initialize();
    // The repeated call must not subscribe again; otherwise each sheet would open twice and the
    // count of calls below would fail.
    service.initialize();
    // Lets the stored statuses arrive before a test navigates.
    await vi.runAllTimersAsync();
  }
  // Gives the real clock back, so that the fake one does not reach into other tests.
  afterEach(() => vi.useRealTimers());

  it('offers those of the last page that the participant comes to, until they have been seen', async () => {
    await start();
    navigationEnd$.next(overview);
    // Less than the delay of 500, so the offer for the overview is still waiting when the next
    // page replaces it.
    await vi.advanceTimersByTimeAsync(300);
    navigationEnd$.next(sharePrice);
    // Matches no target because of its query. It yields no offer and so leaves the one for the
    // share price waiting.
    navigationEnd$.next(`${overview}?from=link`);
    await vi.runAllTimersAsync();
    expect(offered()).toEqual(['SHARE_PRICE_CHART_INTERACTIVE_MODE_1']);
    expect(openModalPage.mock.lastCall?.[0]).toMatchObject({ mode: 'sheet', cssHeight: '66%' });

    service.completeTutorialByIDs(['SHARE_PRICE_CHART_INTERACTIVE_MODE_1']);
    // Coming back to the page offers nothing more, as its only tutorial is now complete.
    navigationEnd$.next(sharePrice);
    await vi.runAllTimersAsync();
    expect(openModalPage).toHaveBeenCalledTimes(1);
    expect(localStorage.getItem(stored)).toBe('SHARE_PRICE_CHART_INTERACTIVE_MODE_1');
  });

  it('keeps out of the way while a link still has pages to walk through', async () => {
    await start();
    // One pending navigation is enough to hold back the offer.
    store.dispatch(new SymbolicLinksToCountFrowardNavigation(1));
    navigationEnd$.next(overview);
    await vi.runAllTimersAsync();
    expect(offered()).toEqual([]);
  });

  it('reads what an earlier run has stored, and writes it back in its own order', async () => {
    // The space before the comma must be trimmed, and GONE belongs to no known tutorial.
    await start('GONE , OP12');
    navigationEnd$.next(overview);
    await vi.runAllTimersAsync();
    expect(offered()).toEqual([]);

    navigationEnd$.next(sharePrice);
    await vi.runAllTimersAsync();
    service.completeTutorialByIDs(offered());
    await vi.runAllTimersAsync();
    // The order is that of the targets, where the share price page comes before the overview, and
    // not the order of completion. GONE drops out, since only known tutorials are written.
    expect(localStorage.getItem(stored)).toBe('SHARE_PRICE_CHART_INTERACTIVE_MODE_1,OP12');
  });
});
