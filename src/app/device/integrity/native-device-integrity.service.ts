import { inject, Injectable } from '@angular/core';
import { Device } from '@capacitor/device';
import { IsRoot } from '@capgo/capacitor-is-root';
import { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';
import { logFailure } from '../log-failure';
import { DeviceIntegrityService } from './device-integrity.service';

@Injectable()
export class NativeDeviceIntegrityService extends DeviceIntegrityService {
  private readonly backendExceptionLogService = inject(BackendExceptionLogService);
  private answer?: Promise<boolean>;

  /** The device stays the same while the app runs, so it is looked at once, beside the start. */
  hasObjection(): Promise<boolean> {
    // A check that fails has found nothing against the device.
    this.answer ??= logFailure(this.backendExceptionLogService, check).catch(() => false);
    return this.answer;
  }
}

async function check(): Promise<boolean> {
  const [{ result: isRooted }, { isVirtual }] = await Promise.all([IsRoot.isRooted(), Device.getInfo()]);
  return isRooted || isVirtual;
}
