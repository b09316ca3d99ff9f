/*
 * Gives the menu page one stream to show and turns its events into navigation or store actions. It
 * keeps no state of its own.
 */
import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import { SymbolicLinksHandleNotSupportedActionForAdmin } from '@app/interaction/symbolic-links/symbolic-links.actions';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { UserLocationState } from '../auth/user-location/user-location.state';
import type { MoreItem } from './more-items';
import { MoreStartUserSurveyFromMore } from './more.actions';
import { MoreState } from './more.state';

/**
 * Joins the three selectors into one object with these keys, so that the page gets a consistent
 * model from a single subscription.
 */
const getViewState = createModelSelector({
  actionItems: MoreState.getActionItems,
  userData: MoreState.getUserData,
  showAppFilingNumber: UserLocationState.showAppFilingNumber,
});

@Injectable({ providedIn: 'root' })
export class MoreFacade {
  private readonly store = inject(Store);
  private readonly navigationService = inject(NavigationService);

  readonly viewState$ = this.store.select(getViewState);

  actionOnItem({ opens }: MoreItem): void {
    // The type of opens decides: a string is an address to navigate to, an object is dispatched as
    // an action. An action given as a string would be taken for an address.
    if (typeof opens === 'string') {
      void this.navigationService.navigateForward(opens);
    } else {
      this.store.dispatch(opens);
    }
  }

  /** Whoever looks at the app for a participant can't log the participant out. */
  handleAdminLogout(): void {
    this.store.dispatch(new SymbolicLinksHandleNotSupportedActionForAdmin());
  }

  handleSurveyRequest(): void {
    this.store.dispatch(new MoreStartUserSurveyFromMore());
  }
}
