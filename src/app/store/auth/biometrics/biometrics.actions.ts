/*
 * Carries the requests that BiometricsState handles, dispatched by the facade, by other login code
 * or by that state itself while it works through a larger request.
 */
import type { BiometricStatus } from '@app/server/actions/auth.actions';

export class BiometricsGetDeviceBiometricType {
  static readonly type = '[Biometrics] Get Device Biometric Type';
}

/**
 * The userId becomes the key on the device, so a later load must name the same one.
 */
export class BiometricsStoreBiometricSecret {
  static readonly type = '[Biometrics] Store Biometric Secret';
  constructor(public readonly payload: { userId: string; secret: string }) {}
}

export class BiometricsLoadBiometricSecret {
  static readonly type = '[Biometrics] Load Biometric Secret';
  /** With the environment prefix. */
  constructor(public readonly userId: string) {}
}

/** Forgets the secret that was loaded for this login; the device keeps its own. */
export class BiometricsResetBiometricSecret {
  static readonly type = '[Biometrics] Reset Biometric Secret';
}

/**
 * True opens the device's prompt; false opens none.
 */
export class BiometricsSetBiometricStatus {
  static readonly type = '[Biometrics] Set Biometric Status';
  constructor(public readonly enable: boolean) {}
}

/**
 * Any status but ENABLED also makes the device delete its secret.
 */
export class BiometricsResetBiometricStatus {
  static readonly type = '[Biometrics] Reset Biometric Status';
  constructor(public readonly status?: BiometricStatus) {}
}
