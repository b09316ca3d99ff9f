import { inject } from '@angular/core';
import { NavigationCancel, Router, type CanActivateFn } from '@angular/router';
import { Store } from '@ngxs/store';
import { delay, first } from 'rxjs';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { PageTransition, PageTransitionAnimation } from '@app/interaction/navigation/page-transition';
import { isOnboardingPending } from '@app/store/prerequisites/prerequisites.selectors';

/** Sends everyone on to the app of whom onboarding wants nothing. */
export const OnboardingPrerequisitesGuard: CanActivateFn = () => {
  if (inject(Store).selectSnapshot(isOnboardingPending)) {
    return true;
  }
  const navigationService = inject(NavigationService);
  // The refused navigation takes the direction and the transition of the next one with it, so it has to end first.
  inject(Router)
    .events.pipe(
      first((event) => event instanceof NavigationCancel),
      delay(0),
    )
    .subscribe(() => {
      void navigationService.navigateRoot('/main', {
        replaceUrl: true,
        animated: true,
        animationDirection: 'forward',
        animation: PageTransitionAnimation[PageTransition.FADE_OUT],
      });
    });
  return false;
};
