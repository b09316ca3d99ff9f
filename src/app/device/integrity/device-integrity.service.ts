/** Whether the device can be trusted to keep a secret for its owner alone. */
export abstract class DeviceIntegrityService {
  /** Answers true for a device that is opened up for other programs, or only emulated. */
  abstract hasObjection(): Promise<boolean>;
}
