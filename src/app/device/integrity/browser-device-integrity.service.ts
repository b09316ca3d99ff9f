/*
 * Raises no objection to a browser, where it makes no check.
 */
import { Injectable } from '@angular/core';
import { DeviceIntegrityService } from './device-integrity.service';

@Injectable()
export class BrowserDeviceIntegrityService extends DeviceIntegrityService {
  async hasObjection(): Promise<boolean> {
    return false;
  }
}
