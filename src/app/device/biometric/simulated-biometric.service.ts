/*
 * Plays a biometric sensor in the browser with local storage as its only state. Entries set from
 * outside choose the kind of sensor, hold a check open and make it fail. Verifying, saving and
 * loading all pass through the same check before they do anything else, while deleting does not.
 */
import { Injectable } from '@angular/core';
import { defer, map, type Observable } from 'rxjs';
import { biometricLabel } from './biometric-label';
import { BiometricService } from './biometric.service';
import {
  BiometricError,
  BiometricErrorCode,
  BiometricResult,
  BiometricSensorType,
  type BiometricLabel,
  type SaveBiometricSecretRequest,
} from './biometric.types';

/** Local storage entries by which a test gives the browser a sensor and decides when and how its next check ends. */
export const SIMULATED_SENSOR = 'simulated-biometric-sensor';
/**
 * Holds the numeric error code with which the next check fails.
 */
const SIMULATED_FAILURE = 'simulated-biometric-failure';
/**
 * Any non-empty text keeps checks waiting until the entry is removed.
 */
const SIMULATED_WAIT = 'simulated-biometric-wait';
/**
 * A prefix, so the secret with key "1" lies under "simulated-biometric-secret:1".
 */
const simulatedSecret = 'simulated-biometric-secret:';

/** A sensor for development and tests in a browser, never part of what participants use. */
@Injectable()
export class SimulatedBiometricService extends BiometricService {
  async typeAvailable(): Promise<BiometricSensorType> {
    const type = localStorage.getItem(SIMULATED_SENSOR) as BiometricSensorType;
    // The stored text may be anything despite the cast; an absent or unknown one means no sensor.
    return Object.values(BiometricSensorType).includes(type) ? type : BiometricSensorType.NONE;
  }

  async isAvailable(): Promise<boolean> {
    return BiometricService.validBiometricType(await this.typeAvailable());
  }

  getBiometricSensorType(): Observable<BiometricLabel> {
    // Labels are those of an iPhone, so "finger" gives TouchId.
    return defer(() => this.typeAvailable()).pipe(map((type) => biometricLabel(type, true)));
  }

  async verify(): Promise<BiometricResult> {
    await this.check();
    return BiometricResult.SUCCESS;
  }

  async saveBiometricSecret({ secretKey, secret }: SaveBiometricSecretRequest): Promise<BiometricResult> {
    // Comes before the write, so a failed check leaves the stored secret as it was.
    await this.check();
    localStorage.setItem(simulatedSecret + secretKey, secret);
    return BiometricResult.SUCCESS;
  }

  async loadBiometricSecret(secretKey: string): Promise<string> {
    await this.check();
    const secret = localStorage.getItem(simulatedSecret + secretKey);
    // Compared with null, so an empty stored secret is still returned.
    if (secret === null) {
      throw new BiometricError('No secret found', BiometricErrorCode.NO_SECRET_FOUND);
    }
    return secret;
  }

  async deleteBiometricSecret(secretKey: string): Promise<void> {
    localStorage.removeItem(simulatedSecret + secretKey);
  }

  private async check(): Promise<void> {
    while (localStorage.getItem(SIMULATED_WAIT)) {
      await new Promise((done) => setTimeout(done, 50));
    }
    // Read after the wait, so a test can choose the outcome while the check is held open.
    const code = localStorage.getItem(SIMULATED_FAILURE);
    // Removed before the throw, so one entry fails one check: "-108" gives DISMISSED once, and the
    // next check succeeds.
    localStorage.removeItem(SIMULATED_FAILURE);
    if (code) {
      throw new BiometricError('Simulated failure', Number(code));
    }
  }
}
