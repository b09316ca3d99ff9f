/*
 * Keeps what is known of the sensor and runs the prompts that save or load an account's login
 * secret. Switching on marks the account as enabled, saves the secret behind a prompt and takes
 * the mark back if that fails. Loading reads the secret and hands it to the auth state, unless the
 * page, the account or the loading state has changed meanwhile. Both go through withPrompt, which
 * tracks the open prompt, the last error and the alert. The device's copy is deleted in answer to
 * account actions, so whoever changes an account's status needn't ask for it.
 */
import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { catchError, defer, map, of, switchMap, tap, throwError, type Observable } from 'rxjs';
import { AlertQueue } from '@app/server/actions/alert.actions';
import {
  AccountsRemoveAccount,
  BiometricStatus,
  getAccountForUser,
  getCurrentAccountInfo,
} from '@app/server/actions/auth.actions';
import { onceAtATime } from '@app/server/errors/once-at-a-time';
import { rememberPage } from '@app/server/errors/page-on-screen';
import { requestOvertaken } from '@app/server/errors/silent-failures';
import type { LoggingConfig } from '@app/server/logging/backend-logging.actions';
import { ReportAction, ReportPrepareAppNativeSuccessEntry } from '@app/server/report/report.actions';
import { UserState } from '@app/server/session/user.state';
import { BiometricService } from '@app/device/biometric/biometric.service';
import {
  BiometricError,
  BiometricErrorCode,
  BiometricSecretErrorCode,
  BiometricSensorType,
} from '@app/device/biometric/biometric.types';
import { LoadingState } from '@app/interaction/loading/loading.state';
import { AccountsSetBiometricStatusForUser } from '../accounts/accounts.actions';
import { AuthSetFPCForBiometric } from '../auth.actions';
import { maskUserId } from '../accounts/user-id-mask';
import { biometricErrorAlert, isDismissed, type FailureCode } from './biometric-error-alert';
import {
  BiometricsGetDeviceBiometricType,
  BiometricsLoadBiometricSecret,
  BiometricsResetBiometricSecret,
  BiometricsResetBiometricStatus,
  BiometricsSetBiometricStatus,
  BiometricsStoreBiometricSecret,
} from './biometrics.actions';

export interface BiometricsStateModel {
  type: BiometricSensorType;
  /**
   * Derived from type and patched together with it, so the two don't disagree.
   */
  isAvailable: boolean;
  /** Why the last use of the sensor failed. */
  error: FailureCode;
  /** A prompt is open. */
  inProgress: boolean;
}

type BiometricsContext = StateContext<BiometricsStateModel>;

/**
 * Accepts whatever was thrown: null, undefined or an error without a code gives undefined, which
 * later selects the general alert and turns file logging on.
 */
const codeOf = (failure: unknown): FailureCode => (failure as Partial<BiometricError> | undefined)?.code;

/**
 * The login by face or finger: the server's secret stands in for the password, and the device gives it out only to its
 * owner. The secret itself stays out of reports and logs.
 */
@State<BiometricsStateModel>({
  name: 'biometrics',
  defaults: {
    type: BiometricSensorType.NONE,
    isAvailable: false,
    error: BiometricErrorCode.NONE,
    inProgress: false,
  },
})
@Injectable()
export class BiometricsState {
  private readonly store = inject(Store);
  private readonly biometrics = inject(BiometricService);
  private readonly translateService = inject(TranslateService);
  /** The account had biometric login before, and its secret has become invalid. */
  private isRenewing = false;

  @Selector()
  static getBiometricsAvailable(state: BiometricsStateModel): boolean {
    return state.isAvailable;
  }

  @Selector()
  static getBiometricType(state: BiometricsStateModel): BiometricSensorType {
    return state.type;
  }

  @Selector()
  static isBiometricInProgress(state: BiometricsStateModel): boolean {
    return state.inProgress;
  }

  @Action(BiometricsGetDeviceBiometricType)
  getDeviceBiometricType(context: BiometricsContext): Observable<unknown> {
    // A new reading clears the error of the one before.
    context.patchState({ error: BiometricErrorCode.NONE });
    return defer(() => this.biometrics.typeAvailable()).pipe(
      tap((type) => context.patchState({ type, isAvailable: BiometricService.validBiometricType(type) })),
      catchError((failure) => {
        // Only the error changes: type and isAvailable keep the values of the last reading that
        // worked.
        context.patchState({ error: codeOf(failure) });
        // The dispatch still fails, so a caller that doesn't care has to catch it, as the facade
        // does.
        return throwError(() => failure);
      }),
    );
  }

  /** The account counts as switched on while the prompt is open. */
  @Action(BiometricsSetBiometricStatus)
  setBiometricStatus(context: BiometricsContext, { enable }: BiometricsSetBiometricStatus): Observable<unknown> {
    // The key 'status' is separate from the 'load' used for reading a secret.
    return onceAtATime(this, 'status', () => this.switchLogin(context, enable));
  }

  /**
   * Dispatched by switchLogin, which sets isRenewing just before; dispatched alone, it would take
   * its texts from the last switch.
   */
  @Action(BiometricsStoreBiometricSecret)
  storeBiometricSecret(
    context: BiometricsContext,
    { payload: { userId, secret } }: BiometricsStoreBiometricSecret,
  ): Observable<unknown> {
    const kind = this.isRenewing ? 'Renew' : 'TurnOn';
    return this.withPrompt(context, async () => {
      // Checked inside the prompt function, so that a missing secret runs through withPrompt like
      // a device failure: NO_SECRET_FOUND is kept as the error and brings its alert, without the
      // device being asked.
      if (!secret) {
        throw new BiometricError('The next login brings the secret', BiometricErrorCode.NO_SECRET_FOUND);
      }
      // The userId is the key, the same one that loading and deleting use.
      return this.biometrics.saveBiometricSecret({
        secretKey: userId,
        secret,
        titleKey: `login.title.${kind}BiometricLogIn`,
        descriptionKey: `login.text.${kind}BiometricToAccount`,
        descriptionParams: [maskUserId(userId)],
      });
    }).pipe(
      tap(() => context.dispatch(new ReportPrepareAppNativeSuccessEntry({ action: ReportAction.INFO, info: {} }))),
    );
  }

  /** Until the device shows its prompt, the page can be used: for another account, another step or the password. */
  @Action(BiometricsLoadBiometricSecret)
  loadBiometricSecret(context: BiometricsContext, { userId }: BiometricsLoadBiometricSecret): Observable<unknown> {
    // Has to be taken before the prompt starts, as it is the page to compare with once the prompt
    // is over.
    const isPageThere = rememberPage();
    // Asked after the prompt has settled. The page, the account and an idle loading state must all
    // still fit; one that doesn't is enough to drop the result.
    const isCurrent = () =>
      isPageThere() &&
      this.store.selectSnapshot(getCurrentAccountInfo) === userId &&
      !this.store.selectSnapshot(LoadingState.getLoading);
    const prompt = async () => {
      const args = [maskUserId(userId)];
      const description = this.translateService.instant('login.text.LogInToAccount', { args }) as string;
      const secret = await this.biometrics.loadBiometricSecret(userId, description);
      // The text 'null' is treated like a missing value. INVALID_FPC isn't a code of the device,
      // so this failure is also written to the log file.
      if (!secret || secret === 'null') {
        throw new BiometricError('The stored secret is empty', BiometricSecretErrorCode.INVALID_FPC);
      }
      return secret;
    };
    // A failed or overtaken prompt skips switchMap, so the auth state receives only a secret that
    // was read for the current account.
    return onceAtATime(this, 'load', () => this.withPrompt(context, prompt, isCurrent)).pipe(
      switchMap((secret) => context.dispatch(new AuthSetFPCForBiometric(secret))),
    );
  }

  /**
   * Ends biometric login in both places: the new status makes forgetUnusedSecret delete the
   * device's copy, and the second action clears the loaded one. With RENEW, for instance, the
   * account keeps a sign that the next switch-on is a renewal.
   */
  @Action(BiometricsResetBiometricStatus)
  resetBiometricStatus(
    context: BiometricsContext,
    { status = BiometricStatus.NONE }: BiometricsResetBiometricStatus,
  ): Observable<unknown> {
    const userId = this.store.selectSnapshot(getAccountForUser)?.userId ?? '';
    return context.dispatch([
      new AccountsSetBiometricStatusForUser({ userId, enabled: status }),
      new BiometricsResetBiometricSecret(),
    ]);
  }

  @Action(BiometricsResetBiometricSecret)
  resetBiometricSecret(context: BiometricsContext): Observable<unknown> {
    return context.dispatch(new AuthSetFPCForBiometric(null));
  }

  /**
   * Returns nothing, so the action completes without waiting for the device.
   */
  @Action(AccountsRemoveAccount)
  forgetAccount(_context: BiometricsContext, { userId }: AccountsRemoveAccount): void {
    this.deleteSecret(userId);
  }

  /** The device keeps a secret no longer than its account logs in with it. */
  @Action(AccountsSetBiometricStatusForUser)
  forgetUnusedSecret(_context: BiometricsContext, { payload }: AccountsSetBiometricStatusForUser): void {
    // NONE, NOT_ENABLED and RENEW all delete; only ENABLED keeps the secret, as it is set just
    // before one is saved.
    if (payload.enabled !== BiometricStatus.ENABLED) {
      this.deleteSecret(payload.userId);
    }
  }

  /**
   * Sets the status first and opens the prompt second, and undoes the status on failure.
   * NOT_ENABLED, whether asked for or set after a failure, also deletes what the device holds,
   * through forgetUnusedSecret.
   */
  private switchLogin(context: BiometricsContext, enable: boolean): Observable<unknown> {
    const account = this.store.selectSnapshot(getAccountForUser);
    const userId = account?.userId ?? '';
    const setStatus = (enabled: BiometricStatus) =>
      context.dispatch(new AccountsSetBiometricStatusForUser({ userId, enabled }));
    if (!enable) {
      return setStatus(BiometricStatus.NOT_ENABLED);
    }
    // Uses the account as read before ENABLED is set, since RENEW would be gone afterwards.
    this.isRenewing = account?.biometricEnabled === BiometricStatus.RENEW;
    const secret = this.store.selectSnapshot(UserState.getUserSecret);
    // withPrompt wraps the original error, hence failure.error. A dismissed prompt (-108) sets
    // NOT_ENABLED and fails the action; a lock-out (-111) sets it too but ends normally, as its
    // alert has told the participant.
    return setStatus(BiometricStatus.ENABLED).pipe(
      switchMap(() => context.dispatch(new BiometricsStoreBiometricSecret({ userId, secret }))),
      catchError((failure: LoggingConfig) =>
        setStatus(BiometricStatus.NOT_ENABLED).pipe(
          switchMap(() => (isDismissed(codeOf(failure.error)) ? throwError(() => failure) : of(undefined))),
        ),
      ),
    );
  }

  private deleteSecret(userId: string): void {
    // The service has logged a failure, and nobody logs in with what is left.
    this.biometrics.deleteBiometricSecret(userId).catch(() => undefined);
  }

  /**
   * Runs a prompt and keeps the state in step with it. Saving passes no isCurrent, so its result
   * counts wherever the participant has gone; loading passes one.
   */
  private withPrompt<T>(context: BiometricsContext, prompt: () => Promise<T>, isCurrent = () => true): Observable<T> {
    context.patchState({ error: BiometricErrorCode.NONE, inProgress: true });
    return defer(prompt).pipe(
      map((result) => {
        // Throwing sends an overtaken success into catchError below, which closes the prompt in
        // the state.
        if (!isCurrent()) {
          throw requestOvertaken;
        }
        context.patchState({ inProgress: false });
        return result;
      }),
      catchError((error) => {
        const code = codeOf(error);
        // Comes before the check for an overtaken prompt, or inProgress would stay true for
        // someone who has moved on.
        context.patchState({ error: code, inProgress: false });
        // An overtaken failure raises no alert, as it would concern a page or account that is no
        // longer in use.
        if (!isCurrent()) {
          return throwError(() => requestOvertaken);
        }
        if (!isDismissed(code)) {
          context.dispatch(new AlertQueue(biometricErrorAlert(code)));
        }
        // The device service has logged the failures that have a code of the device.
        const enableFileLogging = code === undefined || code === BiometricSecretErrorCode.INVALID_FPC;
        return throwError((): LoggingConfig => ({ error, enableFileLogging }));
      }),
    );
  }
}
