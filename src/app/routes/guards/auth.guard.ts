import { inject } from '@angular/core';
import { Router, type CanActivateChildFn, type CanActivateFn } from '@angular/router';
import { Store } from '@ngxs/store';
import { isLoggedIn } from '@app/server/actions/auth.actions';
import { AuthStep } from '@app/store/auth/flow/auth-step';

/** Lets only those in who have logged in; others come to the login. */
export const AuthGuard: CanActivateFn = () => {
  const router = inject(Router);
  return inject(Store).selectSnapshot(isLoggedIn) || router.parseUrl('/');
};

const stepsAfterLogin: (string | undefined)[] = [AuthStep.ENABLE_BIOMETRICS, AuthStep.SELECT_LANGUAGE];

/** The browser's back button must not lead to a login on top of a session: the next participant would find its data. */
export const LoginGuard: CanActivateChildFn = ({ url }) =>
  !inject(Store).selectSnapshot(isLoggedIn) || stepsAfterLogin.includes(url[0]?.path);
