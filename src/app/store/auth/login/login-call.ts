import { inject, Injectable } from '@angular/core';
import { Store, type StateContext } from '@ngxs/store';
import { catchError, from, identity, map, of, switchMap, throwError, type Observable } from 'rxjs';
import { GetHash } from '@app/base/text';
import { ApplicationSetApplicationSource, ReloadSource } from '@app/server/session/application.actions';
import { LoginStatus } from '@app/server/actions/auth.actions';
import {
  BackendLoggingLogExceptionEntry,
  LogSeverity,
  type LoggingConfig,
} from '@app/server/logging/backend-logging.actions';
import { BootFetchBootInfo } from '@app/server/boot/boot.actions';
import { atTheEnd } from '@app/server/errors/at-the-end';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { recogniseUnknownOutcome } from '@app/server/errors/unknown-outcome';
import type { AuthStateModel } from '../login-state.types';
import { RecoverPasswordState } from '../recover-password/recover-password.state';
import { handleAuthenticationResponse } from './handle-authentication-response';
import { AuthResultCode, type LoginAnswer } from './login-answer';
import { LoginServer } from './login-server';
import { findAuthResultCode, toLoginStatus } from './read-login-answer';

type AuthContext = StateContext<AuthStateModel>;

/**
 * Only the old password, typed, opens the way to a new one. At a login by face or finger nobody has typed any, and an empty
 * one would bring the account nearer to being locked.
 */
const refusedSecret: LoginAnswer = {
  auth: [AuthResultCode.AUTHENTICATION_FAILED, AuthResultCode.INVALID_FPC].map((value) => ({ name: 'result', value })),
};

/** Signs the participant in with the password or the biometric secret, and boots the session. */
@Injectable({ providedIn: 'root' })
export class LoginCall {
  private readonly store = inject(Store);
  private readonly loginServer = inject(LoginServer);

  /** A biometric secret is good for one try: left behind, it would log in whatever password is typed next. */
  logIn(context: AuthContext, session: Observable<unknown>, withNewPassword: boolean): Observable<unknown> {
    const { fpc } = context.getState();
    context.patchState({ fpc: null });
    return session.pipe(
      switchMap(() => {
        const { userId, ...state } = context.getState();
        // The page that leads to a first password is on its way; there is nothing to compare this one with.
        if (state.nevisStatus === LoginStatus.PASSWORD_MISSING) {
          return of(undefined);
        }
        const isiwebpasswd = fpc ? null : this.passwordOf(state, withNewPassword);
        context.dispatch(new ApplicationSetApplicationSource(ReloadSource.NONE));
        return this.loginServer.logIn(userId, { isiwebpasswd, fpc }).pipe(
          map((answer) =>
            fpc && toLoginStatus(answer) === LoginStatus.NEW_PASSWORD_REQUIRED ? refusedSecret : answer,
          ),
          withNewPassword ? recogniseUnknownOutcome() : identity,
          handleAuthenticationResponse(context),
          handleRequestErrors(context),
        );
      }),
      switchMap(() =>
        context.getState().nevisStatus === LoginStatus.AUTHENTICATED
          ? context.dispatch(new BootFetchBootInfo(withNewPassword))
          : of(undefined),
      ),
      catchError((error) => {
        if (fpc) {
          this.logExceptionWithFpcHash(context, error, fpc);
        }
        return throwError((): LoggingConfig => ({ error, severity: severityOf(error) }));
      }),
      atTheEnd(() => context.patchState({ isLoading: false })),
    );
  }

  private passwordOf({ passwordForm }: Partial<AuthStateModel>, withNewPassword: boolean): string | null {
    const form = withNewPassword ? this.store.selectSnapshot(RecoverPasswordState.getState).form : passwordForm;
    return form?.model?.password ?? null;
  }

  /** The hash tells which secret was refused; the secret itself never leaves for a log. */
  private logExceptionWithFpcHash(context: AuthContext, error: unknown, fpc: string): void {
    from(GetHash(fpc))
      .pipe(
        switchMap((fpcHash) => {
          const information = { message: 'Login failed with fpc value', info: { fpcHash } };
          return context.dispatch(new BackendLoggingLogExceptionEntry(error, LogSeverity.ERROR, information));
        }),
      )
      .subscribe({ error: () => undefined });
  }
}

/** A mistyped password is no fault of the app. */
function severityOf(error: unknown): LogSeverity {
  const isWrongPassword = findAuthResultCode(error as LoginAnswer, AuthResultCode.AUTHENTICATION_FAILED);
  return isWrongPassword ? LogSeverity.INFO : LogSeverity.ERROR;
}
