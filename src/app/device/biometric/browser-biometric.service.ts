/*
 * Stands in for the biometric service where there is no sensor: it reports none, gives no label
 * and answers checks and saving with a failed result, without a prompt and without rejecting.
 */
import { Injectable } from '@angular/core';
import { of, type Observable } from 'rxjs';
import { BiometricService } from './biometric.service';
import { BiometricResult, BiometricSensorType } from './biometric.types';

/** A browser has no sensor that the app could ask. */
@Injectable()
export class BrowserBiometricService extends BiometricService {
  async typeAvailable(): Promise<BiometricSensorType> {
    return BiometricSensorType.NONE;
  }

  async isAvailable(): Promise<boolean> {
    return false;
  }

  /**
   * Emits null once and completes, so subscribers need no special case.
   */
  getBiometricSensorType(): Observable<null> {
    return of(null);
  }

  async verify(): Promise<BiometricResult> {
    return BiometricResult.FAIL;
  }

  async saveBiometricSecret(): Promise<BiometricResult> {
    return BiometricResult.FAIL;
  }

  async loadBiometricSecret(): Promise<string> {
    return BiometricResult.FAIL;
  }

  /**
   * Nothing is ever stored here, so there is nothing to remove.
   */
  async deleteBiometricSecret(): Promise<void> {}
}
