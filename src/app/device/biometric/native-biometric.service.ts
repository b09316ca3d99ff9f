/*
 * Checks the participant's biometrics and keeps secrets through the phone's biometric plugin.
 * Checks, saving, loading and deleting all run inside one wrapper, which turns whatever the plugin
 * rejects with into a BiometricError, logs it by its kind and throws it on. Saving opens a prompt
 * of its own before it writes, whereas loading relies on the prompt that the plugin shows when it
 * reads. Asking for the kind of sensor stays outside the wrapper and answers "none" when the
 * plugin fails.
 */
import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { AccessControl, BiometricAuthError, BiometryType, NativeBiometric } from '@capgo/capacitor-native-biometric';
import { Platform } from '@ionic/angular/platform';
import { TranslateService } from '@ngx-translate/core';
import { defer, map, type Observable } from 'rxjs';
import { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';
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

/**
 * A kind that is not listed here is treated as no sensor by typeAvailable.
 */
const sensorTypes: Partial<Record<BiometryType, BiometricSensorType>> = {
  [BiometryType.TOUCH_ID]: BiometricSensorType.FINGER,
  [BiometryType.FINGERPRINT]: BiometricSensorType.FINGER,
  [BiometryType.FACE_ID]: BiometricSensorType.FACE,
  [BiometryType.FACE_AUTHENTICATION]: BiometricSensorType.FACE,
  [BiometryType.IRIS_AUTHENTICATION]: BiometricSensorType.BIOMETRIC,
  [BiometryType.MULTIPLE]: BiometricSensorType.BIOMETRIC,
};

/**
 * Several ways of closing a prompt share DISMISSED, the one code that is not logged. Plugin codes
 * without an entry become INTERNAL_PLUGIN_ERROR.
 */
const errorCodes: Partial<Record<BiometricAuthError, BiometricErrorCode>> = {
  [BiometricAuthError.BIOMETRICS_UNAVAILABLE]: BiometricErrorCode.UNAVAILABLE,
  [BiometricAuthError.USER_LOCKOUT]: BiometricErrorCode.LOCKED_OUT_PERMANENT,
  [BiometricAuthError.USER_TEMPORARY_LOCKOUT]: BiometricErrorCode.LOCKED_OUT,
  [BiometricAuthError.BIOMETRICS_NOT_ENROLLED]: BiometricErrorCode.NOT_ENROLLED,
  [BiometricAuthError.AUTHENTICATION_FAILED]: BiometricErrorCode.AUTHENTICATION_FAILED,
  [BiometricAuthError.PASSCODE_NOT_SET]: BiometricErrorCode.SCREEN_GUARD_UNSECURED,
  [BiometricAuthError.APP_CANCEL]: BiometricErrorCode.DISMISSED,
  [BiometricAuthError.SYSTEM_CANCEL]: BiometricErrorCode.DISMISSED,
  [BiometricAuthError.USER_CANCEL]: BiometricErrorCode.DISMISSED,
  [BiometricAuthError.USER_FALLBACK]: BiometricErrorCode.DISMISSED,
  [BiometricAuthError.NO_PROTECTED_CREDENTIALS_FOUND]: BiometricErrorCode.NO_SECRET_FOUND,
};

/** What Android's plugin tells by its text only; the code is that of a lock-out or of anything unknown. */
const MISREAD_FINGER = 'Too many failed attempts';
/**
 * Compared as a whole text, so it has to match the plugin's wording exactly.
 */
const CHANGED_ENROLMENT = 'Biometric enrollment changed';
/** As many as Android itself allows before it locks the sensor. */
const attemptsPerPrompt = 5;

/**
 * Loading takes no title from its caller, so its prompt shows this one.
 */
const defaultTitleKey = 'login.title.LogInToTalvorPlus';

@Injectable()
export class NativeBiometricService extends BiometricService {
  private readonly platform = inject(Platform);
  private readonly translateService = inject(TranslateService);
  private readonly backendExceptionLogService = inject(BackendExceptionLogService);

  async typeAvailable(): Promise<BiometricSensorType> {
    // Stands before the try, so the plugin is asked only once the platform is ready.
    await this.platform.ready();
    try {
      // Without the fallback a device passcode alone does not count as an available sensor.
      const { isAvailable, biometryType } = await NativeBiometric.isAvailable({ useFallback: false });
      // Both an unavailable sensor (false) and an unlisted kind (undefined) fall through to NONE.
      return (isAvailable && sensorTypes[biometryType]) || BiometricSensorType.NONE;
    } catch {
      return BiometricSensorType.NONE;
    }
  }

  async isAvailable(): Promise<boolean> {
    const isValid = BiometricService.validBiometricType(await this.typeAvailable());
    if (!isValid) {
      this.backendExceptionLogService.logNativeInformationEntry(
        'Valid biometric type is not available for device',
        false,
      );
    }
    return isValid;
  }

  getBiometricSensorType(): Observable<BiometricLabel> {
    // The device is asked anew at each subscription, not when this method is called, so a later
    // subscriber gets the state of that moment.
    return defer(() => this.typeAvailable()).pipe(map((type) => biometricLabel(type, isIos())));
  }

  verify(title: string, subtitle: string, description: string): Promise<BiometricResult> {
    return this.ask(async () => {
      await this.openPrompt(title, subtitle, description);
      return BiometricResult.SUCCESS;
    });
  }

  saveBiometricSecret(request: SaveBiometricSecretRequest): Promise<BiometricResult> {
    const title = this.translateService.instant(request.titleKey) as string;
    // The parameters reach the translation as one list under the name "args".
    const description = this.translateService.instant(request.descriptionKey, {
      args: request.descriptionParams,
    }) as string;
    return this.ask(async () => {
      const { strongBiometryIsAvailable } = await NativeBiometric.isAvailable({ useFallback: false });
      if (!strongBiometryIsAvailable) {
        // Thrown inside the wrapper, which keeps this error and its code as they are and logs it
        // as an exception.
        throw new BiometricError('The sensor is too weak to protect a secret', BiometricErrorCode.UNKNOWN_ERROR);
      }
      // The plugin asks only when the secret is read.
      await this.openPrompt(title, '', description);
      // Reached only after the prompt succeeded; a dismissed or failed one throws first and
      // nothing is written. BIOMETRY_CURRENT_SET ties the secret to the biometrics enrolled now,
      // so after a change of enrolment it can no longer be read and has to be saved again.
      await NativeBiometric.setData({
        key: request.secretKey,
        value: request.secret,
        accessControl: AccessControl.BIOMETRY_CURRENT_SET,
      });
      return BiometricResult.SUCCESS;
    });
  }

  loadBiometricSecret(secretKey: string, description?: string): Promise<string> {
    const title = this.translateService.instant(defaultTitleKey) as string;
    return this.ask(async () => {
      // No openPrompt here, since getSecureData asks by itself and a second prompt would follow
      // the first. An empty description, like an absent one, gives way to the title.
      const { value } = await untilFingerIsRead(() =>
        NativeBiometric.getSecureData({
          key: secretKey,
          title,
          subtitle: '',
          reason: description || title,
          description: description || title,
          negativeButtonText: this.cancelText(),
        }),
      );
      return value;
    });
  }

  deleteBiometricSecret(secretKey: string): Promise<void> {
    return this.ask(() => NativeBiometric.deleteData({ key: secretKey }));
  }

  private openPrompt(title: string, subtitle: string, description: string): Promise<void> {
    // The plugin counts the misses itself in this prompt, up to attemptsPerPrompt, so it needs no
    // loop like the one around loading.
    return NativeBiometric.verifyIdentity({
      title,
      subtitle,
      description,
      reason: description,
      negativeButtonText: this.cancelText(),
      useFallback: false,
      maxAttempts: attemptsPerPrompt,
    });
  }

  private cancelText(): string {
    return this.translateService.instant('global.button.Cancel') as string;
  }

  private async ask<T>(question: () => Promise<T>): Promise<T> {
    try {
      // The await matters: if the promise were returned as it is, its rejection would pass by the
      // catch, unlogged and unconverted.
      return await question();
    } catch (failure) {
      const error = toBiometricError(failure);
      this.log(error);
      // The error is thrown on after logging, so callers still have to handle it.
      throw error;
    }
  }

  private log(error: BiometricError): void {
    // Uses the error's toJSON, giving for example {"message":"Biometric authentication
    // failed","code":-102}.
    const text = JSON.stringify(error);
    // A failed check is logged as information, a dismissed prompt not at all, and everything else
    // as an exception.
    if (error.code === BiometricErrorCode.AUTHENTICATION_FAILED) {
      this.backendExceptionLogService.logNativeInformationEntry(text);
    } else if (error.code !== BiometricErrorCode.DISMISSED) {
      this.backendExceptionLogService.logNativeExceptionEntry(text);
    }
  }
}

/** Android's plugin closes this prompt at the first miss; the phone itself says when there were too many. */
async function untilFingerIsRead<T>(openPrompt: () => Promise<T>): Promise<T> {
  // There is no count of its own: the loop ends with a successful read or with the first failure
  // of another text, such as a lock-out or a cancelled prompt.
  for (;;) {
    try {
      return await openPrompt();
    } catch (failure) {
      // Only the text can decide, because a misread finger and a temporary lock-out share one
      // plugin code.
      if ((failure as Error | undefined)?.message !== MISREAD_FINGER) {
        throw failure;
      }
    }
  }
}

function isIos(): boolean {
  return Capacitor.getPlatform() === 'ios';
}

function toBiometricError(failure: unknown): BiometricError {
  // Errors raised by this service already carry their code; converting them again would replace it
  // with INTERNAL_PLUGIN_ERROR.
  if (failure instanceof BiometricError) {
    return failure;
  }
  const { message, code } = failure as { message?: string; code?: string };
  // Comes before the lookup by code, which has no entry for this case and would hide it as an
  // internal error.
  if (message === CHANGED_ENROLMENT) {
    return new BiometricError(message, BiometricErrorCode.SIGNATURE_MISMATCH);
  }
  // The plugin's code arrives as text: "16" becomes 16 and ends as DISMISSED, while an absent code
  // becomes NaN, finds no entry and ends as INTERNAL_PLUGIN_ERROR.
  return new BiometricError(
    message ?? String(failure),
    errorCodes[Number(code) as BiometricAuthError] ?? BiometricErrorCode.INTERNAL_PLUGIN_ERROR,
  );
}
