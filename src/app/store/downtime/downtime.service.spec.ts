import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { provideStore } from '@ngxs/store';
import { BehaviorSubject } from 'rxjs';
import { AppActiveState } from '@app/server/session/application.actions';
import { ToastService } from '@app/interaction/toast/toast.service';
import { BrandingFacade } from '../branding/branding.facade';
import { DowntimeFacade } from './downtime.facade';
import { DowntimeService } from './downtime.service';
import { OngoingDowntimeState } from './ongoing-downtime.state';

const second = 1000;
const minute = 60 * second;
const day = 24 * 60 * minute;

describe('DowntimeService', () => {
  const presentToast = vi.fn();
  let press: (action?: string) => void;
  const showAlert = vi.fn(() => new Promise((answered) => (press = answered)));
  const endSession = vi.fn();
  const applicationState$ = new BehaviorSubject({ appActiveState: AppActiveState.FOREGROUND });
  let facade: DowntimeFacade;
  const announce = (startsIn: number) => {
    const validFrom = new Date(Date.now() + startsIn);
    facade.updateUpcomingDowntime({ title: 'outage', validFrom, validTo: new Date(+validFrom + 60 * minute) });
  };
  const shownMinutes = () => presentToast.mock.calls.map(([{ header }]) => header);

  beforeEach(() => {
    vi.useFakeTimers();
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideStore([OngoingDowntimeState]),
        { provide: BrandingFacade, useValue: { getLoadingState$: new BehaviorSubject(true) } },
        { provide: ToastService, useValue: { presentToast } },
        { provide: TranslateService, useValue: { instant: (_: string, { args }: { args: unknown[] }) => args[0] } },
      ],
    });
    facade = TestBed.inject(DowntimeFacade);
    Object.assign(facade, {
      downtimeCriticalMessage$: new BehaviorSubject(null),
      applicationState$,
      isUserLoggedIn: () => true,
      showAlert,
      endSession,
    });
    TestBed.inject(DowntimeService).setup();
  });
  afterEach(() => vi.useRealTimers());

  it.each([
    ['half an hour', 30 * minute, 20 * minute + second, 10],
    ['forty days', 40 * day, 40 * day - 10 * minute + second, 10],
    ['less than four minutes', 4 * minute - 10 * second, second, 4],
    ['no time', 0, second, 0],
  ])('warns once of a window in %s', (_when, startsIn, warnsIn, minutes) => {
    announce(startsIn);
    vi.advanceTimersByTime(warnsIn - 1);
    expect(shownMinutes()).toEqual([]);
    vi.advanceTimersByTime(1);
    expect(shownMinutes()).toEqual([minutes]);
    applicationState$.next({ appActiveState: AppActiveState.FOREGROUND });
    vi.advanceTimersByTime(minute);
    expect(shownMinutes()).toEqual([minutes]);
  });

  it('asks to log out five seconds before the start, and again for another window', async () => {
    announce(30 * minute);
    vi.advanceTimersByTime(30 * minute - 5 * second - 1);
    expect(showAlert).not.toHaveBeenCalled();
    vi.advanceTimersByTime(1);
    expect(showAlert).toHaveBeenCalledTimes(1);
    announce(60 * minute);
    vi.advanceTimersByTime(60 * minute);
    expect(showAlert).toHaveBeenCalledTimes(2);
    expect(presentToast).toHaveBeenCalledTimes(2);

    expect(endSession).not.toHaveBeenCalled();
    press('downtime-logout');
    await vi.advanceTimersByTimeAsync(0);
    expect(endSession).toHaveBeenCalledTimes(1);
  });
});
