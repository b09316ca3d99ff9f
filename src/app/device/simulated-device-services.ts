import type { Provider } from '@angular/core';
import { BiometricService } from './biometric/biometric.service';
import { SIMULATED_SENSOR, SimulatedBiometricService } from './biometric/simulated-biometric.service';
import { DeviceIntegrityService } from './integrity/device-integrity.service';
import { NativeAppService } from './native-app/native-app.service';
import { SIMULATED_AUTHENTICATOR, SimulatedNativeAppService } from './native-app/simulated-native-app.service';

/** The local storage entry by which a test makes the device one that can't be trusted. */
const SIMULATED_OBJECTION = 'simulated-integrity-objection';

const isWanted = (entry: string) => localStorage.getItem(entry) !== null;

/** What a development build gives a browser in place of what it lacks, where its local storage asks for it. */
export function simulatedDeviceServices(): Provider[] {
  return [
    isWanted(SIMULATED_SENSOR) ? { provide: BiometricService, useClass: SimulatedBiometricService } : [],
    isWanted(SIMULATED_OBJECTION)
      ? { provide: DeviceIntegrityService, useValue: { hasObjection: async () => true } }
      : [],
    isWanted(SIMULATED_AUTHENTICATOR) ? { provide: NativeAppService, useClass: SimulatedNativeAppService } : [],
  ];
}
