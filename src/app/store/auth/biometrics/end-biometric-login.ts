import type { Store } from '@ngxs/store';
import { of, type Observable } from 'rxjs';
import { BiometricStatus, getAccountForUser } from '@app/server/actions/auth.actions';
import { BiometricsResetBiometricStatus } from './biometrics.actions';

/** With the password changes the secret that the phone keeps for a biometric login: one that is on can't stay so. */
export function endBiometricLogin(store: Store, status: BiometricStatus): Observable<unknown> {
  const isEnabled = store.selectSnapshot(getAccountForUser)?.biometricEnabled === BiometricStatus.ENABLED;
  return isEnabled ? store.dispatch(new BiometricsResetBiometricStatus(status)) : of(undefined);
}
