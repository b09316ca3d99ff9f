import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { provideStore, Store } from '@ngxs/store';
import { AuthDoLogout } from '@app/server/actions/auth.actions';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { BrandingState } from '@app/store/branding/branding.state';
import { BrandingComponent } from './branding.component';

it.each([
  ['whoever stays', false, 1],
  ['nobody who logs out meanwhile', true, 0],
])('the greeting leads %s into the app', (_who, logsOut, times) => {
  vi.useFakeTimers();
  const navigateRoot = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideStore([BrandingState]),
      provideTranslateService(),
      { provide: NavigationService, useValue: { navigateRoot } },
    ],
  });
  const greeting = TestBed.runInInjectionContext(() => new BrandingComponent());
  greeting.ionViewDidEnter();
  if (logsOut) {
    TestBed.inject(Store).dispatch(new AuthDoLogout());
  }
  vi.advanceTimersByTime(1500);
  expect(navigateRoot).toHaveBeenCalledTimes(times);
  vi.useRealTimers();
});
