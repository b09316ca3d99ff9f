import { inject, Injectable } from '@angular/core';
import { createSelector, StateToken, Store } from '@ngxs/store';
import { map } from 'rxjs';
import { ApplicationReloadApp } from '@app/server/session/application.actions';
import { isLoggedIn } from '@app/server/actions/auth.actions';
import { NotificationsState } from '@app/store/notifications/notifications.state';
import type { TutorialsStateModel } from '@app/store/tutorials/tutorials.state';

/** Missing until a session begins. */
const TUTORIALS_STATE = new StateToken<TutorialsStateModel | undefined>('tutorials');

const getTutorialTargets = createSelector([TUTORIALS_STATE], (tutorials) => tutorials?.targets ?? []);

@Injectable({ providedIn: 'root' })
export class ConsoleFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(isLoggedIn).pipe(map((isUserLoggedIn) => ({ isUserLoggedIn })));
  readonly tutorialTargets$ = this.store.select(getTutorialTargets);

  getReadNotificationIds(): string[] {
    return this.store.selectSnapshot(NotificationsState.getReadMessageIds);
  }

  /** The next start takes this country for the one that the participant is in. */
  setMockUserLocation(countryCode: string): void {
    this.store.dispatch(new ApplicationReloadApp(null, true, { mockUserLocation: countryCode }));
  }
}
