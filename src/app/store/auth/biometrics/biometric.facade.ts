/*
 * Puts the biometric state and its actions behind one object for the login pages, which read
 * observables selected from the store and call methods that dispatch. The outcome of a load comes
 * back through the store and the action stream, not as a return value. Creating the facade starts
 * a reading of the device's sensor type, and whenTypeIsKnown waits for the latest one.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, ofActionSuccessful, Store } from '@ngxs/store';
import { combineLatest, defer, firstValueFrom, map, type Observable } from 'rxjs';
import { AppActiveState } from '@app/server/session/application.actions';
import { BiometricStatus } from '@app/server/actions/auth.actions';
import { ApplicationState } from '@app/server/session/application.state';
import { BiometricService } from '@app/device/biometric/biometric.service';
import type { BiometricLabel } from '@app/device/biometric/biometric.types';
import { DeviceIntegrityService } from '@app/device/integrity/device-integrity.service';
import { getLastActionedAlert } from '@app/interaction/alert/alert.actions';
import { AccountsState } from '../accounts/accounts.state';
import { AuthState } from '../auth.state';
import {
  BiometricsGetDeviceBiometricType,
  BiometricsLoadBiometricSecret,
  BiometricsResetBiometricStatus,
  BiometricsSetBiometricStatus,
} from './biometrics.actions';
import { BiometricsState } from './biometrics.state';

/** The login by face or finger as the login pages use it; they share one, provided by their shell. */
@Injectable()
export class BiometricFacade {
  private readonly store = inject(Store);
  private readonly biometrics = inject(BiometricService);
  private readonly deviceIntegrity = inject(DeviceIntegrityService);

  readonly biometricType$ = this.store.select(BiometricsState.getBiometricType);
  readonly isBiometricInProgress$ = this.store.select(BiometricsState.isBiometricInProgress);
  readonly participant$ = this.store.select(AuthState.getAccountForUser);
  readonly applicationState$ = this.store.select(ApplicationState.getState);
  readonly lastAlert$ = this.store.select(getLastActionedAlert);
  readonly singleAccount$ = this.store.select(AccountsState.hasSingleAccount);
  /** Comes once the device has answered whether it can be trusted. */
  readonly viewState$ = combineLatest({
    biometricType: this.biometricType$,
    participant: this.participant$,
    appState: this.applicationState$,
    lastAlert: this.lastAlert$,
    singleAccount: this.singleAccount$,
    hasIntegrityObjection: defer(() => this.deviceIntegrity.hasObjection()),
  });
  /** The participant may have changed the sensor's settings while the app was in the background. */
  readonly shouldTriggerRefreshBioType$ = this.applicationState$.pipe(
    map(({ appActiveState }) => appActiveState === AppActiveState.FOREGROUND),
  );
  /**
   * Emits only after a load that succeeded; a dismissed, failed or overtaken prompt gives nothing
   * here.
   */
  readonly successOfLoadBiometricUser$ = inject(Actions).pipe(ofActionSuccessful(BiometricsLoadBiometricSecret));

  /**
   * Replaced by each reading and made so that it doesn't reject: a failing sensor ends the wait as
   * well.
   */
  private typeIsKnown: Promise<unknown> = Promise.resolve();

  constructor() {
    this.getDeviceBiometric();
  }

  /**
   * May be called again to refresh the type. A wait that began earlier keeps to the reading it
   * started with.
   */
  getDeviceBiometric(): void {
    const reading = this.store.dispatch(new BiometricsGetDeviceBiometricType());
    // defaultValue covers a dispatch that completes without a value, and catch covers a failed
    // reading, whose code the state has already kept as its error.
    this.typeIsKnown = firstValueFrom(reading, { defaultValue: undefined }).catch(() => undefined);
  }

  /** The device takes a moment to tell which sensor it has. */
  async whenTypeIsKnown(): Promise<void> {
    await this.typeIsKnown;
  }

  /**
   * Switching on completes after the prompt. A dismissed prompt makes the result fail; other
   * prompt failures have been told by an alert and end it normally.
   */
  setBiometricsStatusForUser(enable: boolean): Observable<void> {
    return this.store.dispatch(new BiometricsSetBiometricStatus(enable));
  }

  /** With the environment's prefix. */
  verifyAndLoadBiometricSecret(userId: string): void {
    // The result is dropped here: pages follow isBiometricInProgress$ and
    // successOfLoadBiometricUser$ instead.
    this.store.dispatch(new BiometricsLoadBiometricSecret(userId));
  }

  getBiometricSensorType(): Observable<BiometricLabel | null> {
    return this.biometrics.getBiometricSensorType();
  }

  /**
   * Without a status the state's handler falls back to BiometricStatus.NONE.
   */
  resetBiometricAccess(status?: BiometricStatus): void {
    this.store.dispatch(new BiometricsResetBiometricStatus(status));
  }

  /**
   * Reads the account as it is now and doesn't follow later changes; without an account the answer
   * is false.
   */
  isBiometricStatusRenew(): boolean {
    return this.store.selectSnapshot(AuthState.getAccountForUser)?.biometricEnabled === BiometricStatus.RENEW;
  }
}
