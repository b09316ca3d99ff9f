import type { ObservableInput } from 'rxjs';

/** What the usage report asks of the device it runs on; the device layer provides it. */
export abstract class DeviceInformation {
  abstract getAppInfo(): ObservableInput<{ name: string }>;
  abstract getDeviceInfo(): ObservableInput<{
    operatingSystem?: string;
    osVersion?: string;
    platform?: string;
    model?: string;
    manufacturer?: string;
    isVirtual?: boolean;
  }>;
  /** The region set on the device, as a country code. */
  abstract getDeviceRegion(): ObservableInput<string | null>;
}
