import { inject, Injectable } from '@angular/core';
import { Store, type StateContext } from '@ngxs/store';
import { catchError, finalize, map, of, switchMap, throwError, type Observable } from 'rxjs';
import { LoginStatus } from '@app/server/actions/auth.actions';
import { CertificatePinningMode, NativeWebApiClient } from '@app/server/connection/native-web-api-client';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { ServerException } from '@app/server/web-api/server-exception';
import { AuthVerifyUser } from '../auth.actions';
import { LoginMessagesInitializeDataCenterAndFetchLoginMessages } from '../login-messages/login-messages.actions';
import { AccessAppState } from '../access-app/access-app.state';
import { LoginMessagesState } from '../login-messages/login-messages.state';
import type { AuthStateModel } from '../login-state.types';
import { handleAuthenticationResponse } from './handle-authentication-response';
import type { LoginAnswer } from './login-answer';
import { LoginServer, redirectTargetOf } from './login-server';
import { serviceRootOf } from './server-address';

type AuthContext = StateContext<AuthStateModel>;
type Verification = { answer: LoginAnswer | null } | { movedTo: string };

/** Two hosts that send a login to and fro must not keep the participant waiting for ever. */
const mostRedirects = 3;

/** Finds the data centre that serves a participant and asks it what the login needs, unless an outage closes it. */
@Injectable({ providedIn: 'root' })
export class UserVerification {
  private readonly store = inject(Store);
  private readonly loginServer = inject(LoginServer);
  private redirects = 0;

  verify(context: AuthContext): Observable<unknown> {
    const isInstalled = this.store.selectSnapshot(AccessAppState.isAccessAppInstalled);
    return this.loginServer.verifyUser(context.getState().userId, isInstalled).pipe(
      map((answer): Verification => ({ answer })),
      catchError((error) => {
        const movedTo = redirectTargetOf(error);
        if (movedTo && this.redirects < mostRedirects && this.loginServer.isAsSafeAt(movedTo)) {
          return of({ movedTo });
        }
        const failure = movedTo ? new ServerException(null, 0, 'error') : error;
        return this.endInOutage(context).pipe(switchMap(() => throwError(() => failure)));
      }),
      handleRequestErrors(context),
      switchMap((verification) => {
        if ('movedTo' in verification) {
          return this.verifyAt(context, verification.movedTo);
        }
        return this.endInOutage(context).pipe(
          map(() => verification.answer),
          handleAuthenticationResponse(context),
        );
      }),
    );
  }

  private verifyAt(context: AuthContext, address: string): Observable<unknown> {
    this.loginServer.useAddress(serviceRootOf(address));
    // The connection checks the certificate of the new host first.
    NativeWebApiClient.certificatePinningMode = CertificatePinningMode.VERIFY;
    this.redirects++;
    return context.dispatch(new AuthVerifyUser()).pipe(finalize(() => (this.redirects = 0)));
  }

  /** Emits when the login may go on. During an outage it fails, whatever the server has answered. */
  private endInOutage(context: AuthContext): Observable<void> {
    return context.dispatch(new LoginMessagesInitializeDataCenterAndFetchLoginMessages()).pipe(
      catchError(() => of(undefined)),
      map(() => {
        if (this.store.selectSnapshot(LoginMessagesState.getCriticalMessage)) {
          context.patchState({ nevisStatus: LoginStatus.OUTAGE });
          throw new Error('Terminate session due to active downtime');
        }
      }),
    );
  }
}
