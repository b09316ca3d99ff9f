import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { Actions, ofActionDispatched, provideStore, State, Store } from '@ngxs/store';
import { firstValueFrom } from 'rxjs';
import { AlertQueue } from '@app/server/actions/alert.actions';
import { AccountsRemoveAccount, BiometricStatus } from '@app/server/actions/auth.actions';
import { UserUpdateFPCForUser } from '@app/server/session/user.actions';
import { UserState } from '@app/server/session/user.state';
import { BiometricService } from '@app/device/biometric/biometric.service';
import { BiometricError, type BiometricErrorCode } from '@app/device/biometric/biometric.types';
import { LoadingState } from '@app/interaction/loading/loading.state';
import { AccountsSetBiometricStatusForUser } from '../accounts/accounts.actions';
import { AuthSetFPCForBiometric } from '../auth.actions';
import {
  BiometricsLoadBiometricSecret,
  BiometricsResetBiometricStatus,
  BiometricsSetBiometricStatus,
} from './biometrics.actions';
import { BiometricsState } from './biometrics.state';

/**
 * RENEW makes switching on choose the texts for renewing, and it counts as not enabled.
 */
const account = { userId: 'UAT12345678', biometricEnabled: BiometricStatus.RENEW };

@State({ name: 'accounts', defaults: { accounts: [account] } })
@Injectable()
class StoredAccounts {}

/**
 * The environment UAT followed by the user id 12345678 gives UAT12345678, the userId of the stored
 * account and the key that the tests expect on the device.
 */
@State({ name: 'authState', defaults: { userId: '12345678', environment: 'UAT' }, children: [StoredAccounts] })
@Injectable()
class Login {}

describe('the login by face or finger', () => {
  // Saving and loading get their answer in each test. Deleting needs a promise from the start, as
  // the state calls catch on its result.
  const device = {
    saveBiometricSecret: vi.fn(),
    loadBiometricSecret: vi.fn(),
    deleteBiometricSecret: vi.fn(async () => undefined),
  };
  // Every status dispatched for the account, in order, so that a status set and then taken back
  // shows as two entries.
  let statuses: BiometricStatus[];
  // One pair for each alert: its id and the action of its first button.
  let alerts: (string | null | undefined)[][];
  let secrets: unknown[];

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideStore([Login, StoredAccounts, BiometricsState, LoadingState, UserState]),
        { provide: BiometricService, useValue: device },
        { provide: TranslateService, useValue: { instant: (_: string, { args }: { args: string[] }) => args[0] } },
      ],
    });
    const actions = TestBed.inject(Actions);
    // The recorders start empty for each test, before the subscriptions below begin to fill them.
    [statuses, alerts, secrets] = [[], [], []];
    // Forgets the calls but keeps the resolving implementation; two of the tests look at exactly
    // which deletions happened.
    device.deleteBiometricSecret.mockClear();
    actions
      .pipe(ofActionDispatched(AccountsSetBiometricStatusForUser))
      .subscribe(({ payload }) => statuses.push(payload.enabled));
    actions
      .pipe(ofActionDispatched(AlertQueue))
      .subscribe(({ payload }) => alerts.push([payload.id, payload.actions[0].action]));
    actions.pipe(ofActionDispatched(AuthSetFPCForBiometric)).subscribe(({ payload }) => secrets.push(payload));
    // Gives the session a secret. Without one, switching on would fail with NO_SECRET_FOUND before
    // it reached the device.
    TestBed.inject(Store).dispatch(new UserUpdateFPCForUser('secret'));
  });

  // Turns a dispatch into a promise that rejects when the action fails and gives null if nothing
  // is emitted.
  const dispatch = (action: object) => firstValueFrom(TestBed.inject(Store).dispatch(action), { defaultValue: null });
  const failWith = (code?: number | string) => new BiometricError('failed', code as BiometricErrorCode);

  it('is switched on again with the latest secret', async () => {
    device.saveBiometricSecret.mockResolvedValue('Success');
    await dispatch(new BiometricsSetBiometricStatus(true));
    // The mask keeps the first three and last three of the eleven characters and puts a dot for
    // each of the five between.
    expect(device.saveBiometricSecret).toHaveBeenCalledWith({
      secretKey: 'UAT12345678',
      secret: 'secret',
      titleKey: 'login.title.RenewBiometricLogIn',
      descriptionKey: 'login.text.RenewBiometricToAccount',
      descriptionParams: ['UAT•••••678'],
    });
    // ENABLED is set before the prompt opens and stays after a success, so it is the only entry.
    expect(statuses).toEqual([BiometricStatus.ENABLED]);
    expect(device.deleteBiometricSecret).not.toHaveBeenCalled();
  });

  // Removing the account deletes directly. The other two get there through the account's status,
  // which becomes something other than ENABLED.
  it.each([
    ['with its account', new AccountsRemoveAccount('UAT12345678')],
    ['when it is switched off', new BiometricsSetBiometricStatus(false)],
    ['when the server refuses it', new BiometricsResetBiometricStatus(BiometricStatus.RENEW)],
  ])('leaves no secret on the device %s', async (_, action) => {
    await dispatch(action);
    expect(device.deleteBiometricSecret.mock.calls).toEqual([['UAT12345678']]);
  });

  it('stays off after a closed prompt, which fails, and after a failure, which is told', async () => {
    // The first attempt fails with -108, a dismissed prompt, and the second with -111, a lock-out.
    device.saveBiometricSecret.mockRejectedValueOnce(failWith(-108)).mockRejectedValueOnce(failWith(-111));
    // The dismissal reaches the caller as a failure, with file logging off because the error has a
    // code of the device.
    await expect(dispatch(new BiometricsSetBiometricStatus(true))).rejects.toMatchObject({ enableFileLogging: false });
    expect(alerts).toEqual([]);
    await dispatch(new BiometricsSetBiometricStatus(true));
    expect(alerts).toEqual([['biometric-locked-alert', undefined]]);
    const { ENABLED, NOT_ENABLED } = BiometricStatus;
    // Each attempt sets ENABLED for its prompt and takes it back afterwards, which makes four
    // entries for two attempts.
    expect(statuses).toEqual([ENABLED, NOT_ENABLED, ENABLED, NOT_ENABLED]);
  });

  // Columns: what the device returns, the code it fails with instead, the secrets handed on and
  // the alerts queued. The text 'null' counts as no secret, and -108 brings neither secret nor
  // alert.
  it.each([
    ['secret', undefined, ['secret'], []],
    ['null', undefined, [], [['biometric-disabled-alert', 'BIO_CANCEL']]],
    ['', undefined, [], [['biometric-disabled-alert', 'BIO_CANCEL']]],
    [null, -116, [], [['biometric-no-secret-alert', 'BIO_CANCEL']]],
    [null, -102, [], [['biometric-weak-authentication', undefined]]],
    [null, -108, [], []],
  ])('reads %j (failure %s)', async (stored, code, taken, told) => {
    device.loadBiometricSecret.mockReturnValue(code ? Promise.reject(failWith(code)) : Promise.resolve(stored));
    // Failed rows reject, and the checks below are to run for them as well.
    await dispatch(new BiometricsLoadBiometricSecret('UAT12345678')).catch(() => undefined);
    // Calls from earlier rows aren't cleared, so only the latest one is compared.
    expect(device.loadBiometricSecret).toHaveBeenLastCalledWith('UAT12345678', 'UAT•••••678');
    expect(secrets).toEqual(taken);
    expect(alerts).toEqual(told);
    // Holds for success and failure alike: no outcome may leave the prompt marked as open.
    expect(TestBed.inject(Store).selectSnapshot(BiometricsState.isBiometricInProgress)).toBe(false);
  });
});
