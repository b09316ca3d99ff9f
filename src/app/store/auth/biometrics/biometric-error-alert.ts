/*
 * Maps the code of a failed sensor use to the alert shown for it. The biometrics state passes its
 * failure code first to isDismissed and builds an alert only if that says no. Each case supplies
 * an id and translation keys, and the helper at the end adds the single button and the error
 * severity.
 */
import { MessageSeverity } from '@app/base/enums';
import type { AlertConfig } from '@app/server/actions/alert.actions';
import {
  BiometricAlertAction,
  BiometricErrorCode,
  BiometricSecretErrorCode,
} from '@app/device/biometric/biometric.types';

export type FailureCode = BiometricErrorCode | BiometricSecretErrorCode | undefined;

type Texts = Pick<AlertConfig, 'id' | 'headerNlsKey' | 'subheader' | 'message'>;

/** The participant closed the prompt and needs no alert to know it. */
export const isDismissed = (code: FailureCode): boolean => code === BiometricErrorCode.DISMISSED;

/** Tells why the sensor could not be used. */
export function biometricErrorAlert(code: FailureCode): AlertConfig {
  switch (code) {
    case BiometricErrorCode.LOCKED_OUT:
      return alert({
        id: 'biometric-locked-alert',
        headerNlsKey: 'login.title.BiometricLockedOut',
        subheader: 'login.text.BiometricLockedOutRetry',
      });
    case BiometricErrorCode.LOCKED_OUT_PERMANENT:
      return alert({
        id: 'biometric-temporarily-locked',
        headerNlsKey: 'login.title.BiometricTemporarilyLocked',
        subheader: 'login.text.BiometricTemporarilyLocked',
      });
    // Both codes mean that no usable secret came out, so they share one alert. Its button carries
    // CANCEL, while the lock-out alerts have a button without an action.
    case BiometricErrorCode.NO_SECRET_FOUND:
    case BiometricErrorCode.SIGNATURE_MISMATCH:
      return alert(
        {
          id: 'biometric-no-secret-alert',
          headerNlsKey: 'login.title.BiometricNoSecret',
          subheader: 'login.text.BiometricNoSecretFound',
        },
        BiometricAlertAction.CANCEL,
      );
    case BiometricErrorCode.UNKNOWN_ERROR:
      return alert({
        id: 'biometric-weak-authentication',
        headerNlsKey: 'login.title.BiometricMethodNotSecure',
        subheader: 'login.text.BiometricEnableMoreSecureMethod',
      });
    case BiometricSecretErrorCode.INVALID_FPC:
      return alert(
        {
          id: 'biometric-disabled-alert',
          headerNlsKey: 'login.title.BiometricDisabled',
          message: 'login.text.BiometricDisabled',
        },
        BiometricAlertAction.CANCEL,
      );
    // Takes undefined, the code of a failure that isn't a biometric error, and every code without
    // a case. DISMISSED would land here too, which is why isDismissed has to be asked first.
    default:
      return alert({
        id: 'biometric-weak-authentication',
        headerNlsKey: 'login.title.BiometricUnknownError',
        subheader: 'login.text.BiometricUnknownError',
      });
  }
}

/**
 * Without an action the button still shows, with its action left undefined.
 */
function alert(texts: Texts, action?: string): AlertConfig {
  return { ...texts, actions: [{ textKey: 'global.button.Ok', action }], alertLevel: MessageSeverity.ERROR };
}
