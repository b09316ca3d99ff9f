import { BiometricLabel, BiometricSensorType } from './biometric.types';

/** What participants know the sensor as; iPhones have names of their own for it. */
export function biometricLabel(type: BiometricSensorType, isIos: boolean): BiometricLabel {
  switch (type) {
    case BiometricSensorType.FACE:
      return isIos ? BiometricLabel.FACE_ID : BiometricLabel.BIOMETRIC;
    case BiometricSensorType.FINGER:
      return isIos ? BiometricLabel.TOUCH_ID : BiometricLabel.FINGERPRINT;
    default:
      return BiometricLabel.BIOMETRIC;
  }
}
