import type { Observable } from 'rxjs';
import {
  BiometricSensorType,
  type BiometricLabel,
  type BiometricResult,
  type SaveBiometricSecretRequest,
} from './biometric.types';

/** The device's sensor, and the store whose secrets only a successful check gives out. */
export abstract class BiometricService {
  static validBiometricType(type: BiometricSensorType): boolean {
    return type !== BiometricSensorType.NONE;
  }

  /** "none" also when the device fails to tell. */
  abstract typeAvailable(): Promise<BiometricSensorType>;
  abstract isAvailable(): Promise<boolean>;
  /** Emits once: what the device's maker calls the sensor, or null without one. */
  abstract getBiometricSensorType(): Observable<BiometricLabel | null>;
  abstract verify(title: string, subtitle: string, description: string): Promise<BiometricResult>;
  /** Fails with a `BiometricError`. */
  abstract saveBiometricSecret(request: SaveBiometricSecretRequest): Promise<BiometricResult>;
  /** The secret stored under the key; fails with a `BiometricError`. */
  abstract loadBiometricSecret(secretKey: string, description?: string): Promise<string>;
  /** Asks for no check. Having nothing to delete is no failure. */
  abstract deleteBiometricSecret(secretKey: string): Promise<void>;
}
