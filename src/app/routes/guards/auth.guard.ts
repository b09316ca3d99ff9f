import { inject } from '@angular/core';
import { Router, type CanActivateChildFn, type CanActivateFn } from '@angular/router';
import { Store } from '@ngxs/store';
import { isLoggedIn } from '@app/server/actions/auth.actions';
import { LoadingState } from '@app/interaction/loading/loading.state';
import { AuthStep } from '@app/store/auth/flow/auth-step';

/** Lets only those in who have logged in; others come to the login. */
export const AuthGuard: CanActivateFn = () => {
  const router = inject(Router);
  return inject(Store).selectSnapshot(isLoggedIn) || router.parseUrl('/');
};

const stepsAfterLogin: (string | undefined)[] = [AuthStep.ENABLE_BIOMETRICS, AuthStep.SELECT_LANGUAGE];

/**
 * The browser's back button must not lead to a login on top of a session: the next participant would find its data. Nor
 * does it lead away from a step that waits for its answer, which would be taken for the account that is chosen meanwhile.
 */
export const LoginGuard: CanActivateChildFn = ({ url }) => {
  const store = inject(Store);
  if (inject(Router).currentNavigation()?.trigger === 'popstate' && store.selectSnapshot(LoadingState.getLoading)) {
    return false;
  }
  return !store.selectSnapshot(isLoggedIn) || stepsAfterLogin.includes(url[0]?.path);
};
