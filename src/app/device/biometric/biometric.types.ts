/**
 * The vocabulary that the biometric services share: kinds of sensor, labels for them, results, and
 * the error with its codes. A service answers with a result or rejects with the error, whose code
 * tells callers why, either as a number or as one of the text codes.
 */
export enum BiometricSensorType {
  FACE = 'face',
  FINGER = 'finger',
  BIOMETRIC = 'biometric',
  NONE = 'none',
}

export enum BiometricLabel {
  TOUCH_ID = 'TouchId',
  FACE_ID = 'FaceId',
  FINGERPRINT = 'Fingerprint',
  BIOMETRIC = 'Biometric',
}

export enum BiometricResult {
  SUCCESS = 'Success',
  OK = 'OK',
  FAIL = 'Fail',
}

export enum BiometricSecretErrorCode {
  /** The secret read back is empty. */
  INVALID_FPC = 'INVALID_FPC_VALUE',
}

export enum BiometricAlertAction {
  CANCEL = 'BIO_CANCEL',
}

export enum BiometricErrorCode {
  NONE = 0,
  UNKNOWN_ERROR = -100,
  UNAVAILABLE = -101,
  AUTHENTICATION_FAILED = -102,
  SDK_NOT_SUPPORTED = -103,
  HARDWARE_NOT_SUPPORTED = -104,
  PERMISSION_NOT_GRANTED = -105,
  NOT_ENROLLED = -106,
  INTERNAL_PLUGIN_ERROR = -107,
  DISMISSED = -108,
  PIN_OR_PATTERN_DISMISSED = -109,
  SCREEN_GUARD_UNSECURED = -110,
  LOCKED_OUT = -111,
  LOCKED_OUT_PERMANENT = -112,
  NO_SECRET_FOUND = -113,
  SIGNATURE_MISMATCH = -116,
}

/**
 * Callers tell failures apart by the code; the message serves the log.
 */
export class BiometricError extends Error {
  constructor(
    message: string,
    readonly code: BiometricErrorCode | BiometricSecretErrorCode,
  ) {
    super(message);
  }

  /**
   * JSON.stringify skips the message of an ordinary Error because it is not enumerable; this
   * method puts it into the logged text.
   */
  toJSON(): { message: string; code: number | string } {
    return { message: this.message, code: this.code };
  }
}

export interface SaveBiometricSecretRequest {
  secretKey: string;
  secret: string;
  /**
   * A translation key, not the text itself; the native service translates it before it opens the
   * prompt.
   */
  titleKey: string;
  descriptionKey: string;
  /** The arguments of the description's text, in order. */
  descriptionParams?: unknown[];
}
