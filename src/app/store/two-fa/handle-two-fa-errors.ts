import { catchError, of, throwError, type OperatorFunction } from 'rxjs';
import type { StateContext } from '@ngxs/store';
import { ErrorCode } from '@app/base/enums';
import type { ServerMessage } from '@app/base/messages';
import { AlertQueue, type AlertAction, type AlertConfig } from '@app/server/actions/alert.actions';
import { TwoFaSource } from '@app/server/actions/two-fa.actions';
import type { ServerError } from '@app/server/web-api/server-exception';
import { TwoFaFlowType } from './two-fa.actions';
import { LogoutAlertAction } from '../auth/logout.service';
import { TwoFaAlertAction, type TwoFaStateModel } from './two-fa.types';

export interface TwoFaErrorOptions {
  /** The page that asks has a code to enter. */
  isFromSecurityCode: boolean;
  isSecurityStepMandatory: boolean;
  /** A code is checked, not asked for. */
  isVerifyCodeRequest: boolean;
  source?: TwoFaSource | null;
}

/** Why the server takes no code or sends none; it stands in place of the answer. */
export type TwoFaRefusal = (typeof checkRefusals)[number];

/** The field under whose name the server speaks of the code. */
export const CODE_FIELD = 'tlcode';

const checkRefusals = [
  ErrorCode.INVALID_REQUEST,
  ErrorCode.ACTION_BLOCKED,
  ErrorCode.ACTIVITY_BLOCKED,
  ErrorCode.SESSION_KILLED,
] as const;
const requestRefusals: readonly string[] = [ErrorCode.ACTION_BLOCKED, ErrorCode.ACTIVITY_BLOCKED];

export function isTwoFaRefusal(answer: unknown): answer is TwoFaRefusal {
  return (checkRefusals as readonly unknown[]).includes(answer);
}

const button = (textKey: string, action: string): AlertAction => ({ textKey, action });
const ok = button('global.button.Ok', TwoFaAlertAction.DISMISS);
const exitChallenge = button('global.button.Ok', TwoFaAlertAction.EXIT_CHALLENGE);
const sendNewCode = button('twoStepVerification.button.SendNewCode', TwoFaAlertAction.REQUEST_NEW_CODE);
const tryLater = button('twoStepVerification.button.SecurityCodeTryLater', TwoFaAlertAction.SKIP_STEP);
const useDifferentCode = button('twoStepVerification.button.UseDifferentCode', TwoFaAlertAction.USE_DIFFERENT_CODE);
const confirmLogout = button('login.button.ReturnToLogin', LogoutAlertAction.WITH_CONFIRMATION);
const returnToLogin = button('login.button.ReturnToLogin', LogoutAlertAction.WITHOUT_CONFIRMATION);

/** Tells the participant why a code was refused and gives the reason as the answer; other failures pass. */
export function handleTwoFaErrors<T>(
  context: StateContext<TwoFaStateModel>,
  options: TwoFaErrorOptions,
): OperatorFunction<T, T | TwoFaRefusal> {
  return catchError((error: ServerError) => {
    const messages = error?.InnerException?.messages as ServerMessage[] | undefined;
    const text = Array.isArray(messages) ? messages[0]?.text : undefined;
    const refusal = error?.InnerException?.errorCode as TwoFaRefusal;
    const isCheck = options.isVerifyCodeRequest;
    // What a page says of a request for a code would lie beneath the card of a challenge.
    const isHiddenByCard =
      !isCheck && options.source === TwoFaSource.CHALLENGE && refusal === ErrorCode.INVALID_REQUEST;
    const refusals: readonly string[] = isCheck ? checkRefusals : requestRefusals;
    const isTold = isHiddenByCard || (refusals.includes(refusal) && !speaksOfTheCall(refusal, messages));
    if (!text || !isTold) {
      return throwError(() => error);
    }
    const state = context.getState();
    context.dispatch(new AlertQueue(alert(text, buttonsFor(refusal, state, options))));
    if (!isCheck && !isHiddenByCard) {
      context.patchState({ isBlockedRequestCodeAction: true });
    }
    return of(refusal);
  });
}

/** The code was right, but what it was for is refused: its own page shows the messages. */
function speaksOfTheCall(refusal: TwoFaRefusal, messages: ServerMessage[] = []): boolean {
  return refusal === ErrorCode.INVALID_REQUEST && messages.some(({ field }) => !!field?.trim() && field !== CODE_FIELD);
}

function alert(text: string, actions: AlertAction[]): AlertConfig {
  return { id: 'two-fa-code', headerNlsKey: 'global.error.GenericAlertHeader', subheader: text, actions };
}

function buttonsFor(refusal: TwoFaRefusal, state: TwoFaStateModel, options: TwoFaErrorOptions): AlertAction[] {
  const isChallenge = options.source === TwoFaSource.CHALLENGE;
  const isOnboarding = state.flowType === TwoFaFlowType.ONBOARDING;
  const leave = options.isSecurityStepMandatory ? confirmLogout : tryLater;
  switch (refusal) {
    case ErrorCode.INVALID_REQUEST:
      return [ok];
    case ErrorCode.SESSION_KILLED:
      return [returnToLogin];
    case ErrorCode.ACTIVITY_BLOCKED:
      return [isOnboarding ? leave : ok];
    default:
      break;
  }
  if (options.isVerifyCodeRequest) {
    if (isChallenge) {
      return [ok];
    }
    if (!state.isBlockedRequestCodeAction) {
      return [sendNewCode];
    }
    return [isOnboarding ? leave : ok];
  }
  if (isChallenge) {
    return [exitChallenge];
  }
  if (!isOnboarding) {
    return [ok];
  }
  return options.isFromSecurityCode ? [useDifferentCode, leave] : [leave];
}
