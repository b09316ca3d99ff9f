import { inject } from '@angular/core';
import { Router, type CanActivateFn } from '@angular/router';
import { Store } from '@ngxs/store';
import { isLoggedIn } from '@app/server/actions/auth.actions';

/** Lets only those in who have logged in; others come to the login. */
export const AuthGuard: CanActivateFn = () => {
  const router = inject(Router);
  return inject(Store).selectSnapshot(isLoggedIn) || router.parseUrl('/');
};
