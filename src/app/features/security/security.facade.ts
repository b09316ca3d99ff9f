import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { combineLatest, type Observable } from 'rxjs';
import { BiometricService } from '@app/device/biometric/biometric.service';
import { AuthState } from '@app/store/auth/auth.state';
import { BiometricsSetBiometricStatus } from '@app/store/auth/biometrics/biometrics.actions';
import { BiometricsState } from '@app/store/auth/biometrics/biometrics.state';
import { MoreOpenChangePassword } from '@app/store/more/more.actions';

@Injectable({ providedIn: 'root' })
export class SecurityFacade {
  private readonly store = inject(Store);

  /** The device takes a moment to tell which sensor it has. */
  readonly viewState$ = combineLatest({
    biometricsAvailable: this.store.select(BiometricsState.getBiometricsAvailable),
    biometricsEnabled: this.store.select(AuthState.isBiometricEnabled),
    biometricType: this.store.select(BiometricsState.getBiometricType),
    sensorType: inject(BiometricService).getBiometricSensorType(),
  });

  get hasBiometricLogin(): boolean {
    return this.store.selectSnapshot(AuthState.isBiometricEnabled);
  }

  openChangePasswordPage(): void {
    this.store.dispatch(new MoreOpenChangePassword());
  }

  setBiometricsStatusForUser(enable: boolean): Observable<void> {
    return this.store.dispatch(new BiometricsSetBiometricStatus(enable));
  }
}
