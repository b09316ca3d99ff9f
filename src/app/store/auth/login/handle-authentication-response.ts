import type { StateContext } from '@ngxs/store';
import { catchError, map, of, throwError, type MonoTypeOperatorFunction } from 'rxjs';
import { BuildConfig } from '@app/base/settings/build-config';
import { AlertQueue } from '@app/server/actions/alert.actions';
import { LoginStatus } from '@app/server/actions/auth.actions';
import { tellOwnError } from '@app/server/errors/tell-own-error';
import { HttpStatusCode } from '@app/server/web-api/http-status-code';
import type { ServerError } from '@app/server/web-api/server-exception';
import { TwoFaUpdateAuthTwoFaPhoneNumber } from '../../two-fa/two-fa.actions';
import { AccessAppSetAccessAppDispatchTargets, AccessAppSetActiveChannels } from '../access-app/access-app.actions';
import { ActivatePhoneNumberUpdateSecurityPhoneNumber } from '../activate-phone-number/activate-phone-number.actions';
import type { AuthStep } from '../flow/auth-step';
import { toAuthErrorAlert } from './auth-error-alert';
import type { LoginAnswer } from './login-answer';
import type { LoginStepStateModel } from './login-step';
import { getAuthPhoneNumber, toLoginStatus, toPasswordLetterFailure } from './read-login-answer';

export interface AuthResponseOptions {
  /** The step that asked. */
  source?: AuthStep;
  /** A refused answer fails the call; on unless switched off. */
  rethrow?: boolean;
}

type LoginStepContext = Pick<StateContext<LoginStepStateModel>, 'patchState' | 'dispatch'>;

/**
 * Takes an answer of the login server into the calling state and hands on what other steps need of it. A refusal is shown
 * to the participant and fails with the answer itself, which carries no message and so raises no second alert.
 */
export function handleAuthenticationResponse(
  context: LoginStepContext,
  { source, rethrow = true }: AuthResponseOptions = {},
): MonoTypeOperatorFunction<LoginAnswer | null> {
  return (call) =>
    call.pipe(
      map((answer) => {
        context.patchState({ nevisStatus: toLoginStatus(answer), response: answer });
        handOn(context, answer);
        const alert = toAuthErrorAlert(answer, source);
        const failure = toPasswordLetterFailure(answer);
        if (alert) {
          context.dispatch(new AlertQueue(alert));
          if (rethrow) {
            throw answer;
          }
        } else if (failure) {
          throw failure;
        }
        return answer;
      }),
      catchError((error: ServerError) => {
        // A developer's own application server signs in with a web page in place of an answer.
        if (BuildConfig.isLocalTomcat && error?.StatusCode === HttpStatusCode.UNSUPPORTED_MEDIA_TYPE) {
          context.patchState({ nevisStatus: LoginStatus.AUTHENTICATED, response: null });
          return of(null);
        }
        tellOwnError(context, error);
        return throwError(() => error);
      }),
    );
}

function handOn(context: LoginStepContext, answer: LoginAnswer | null): void {
  const dispatchTargets = answer?.accessApp?.dispatchTargets;
  if (dispatchTargets) {
    context.dispatch(new AccessAppSetAccessAppDispatchTargets(dispatchTargets));
  }
  const phoneNumber = getAuthPhoneNumber(answer);
  if (phoneNumber) {
    context.dispatch(new TwoFaUpdateAuthTwoFaPhoneNumber(phoneNumber));
    context.dispatch(new ActivatePhoneNumberUpdateSecurityPhoneNumber(phoneNumber));
  }
  if (answer?.activeChannels) {
    context.dispatch(new AccessAppSetActiveChannels(answer.activeChannels));
  }
}
