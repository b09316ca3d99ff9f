/** The phone's push service. What arrives from it is dispatched as push notification actions. */
export abstract class PushNotificationsService {
  /** Asks the participant, and registers the device after a yes. */
  abstract requestPermission(): Promise<void>;
  abstract registerDevice(): Promise<void>;
}
