/*
 * Neither asks for permission nor registers a device, so a browser causes no push actions from
 * here.
 */
import { Injectable } from '@angular/core';
import { PushNotificationsService } from './push-notifications.service';

@Injectable()
export class BrowserPushNotificationsService extends PushNotificationsService {
  async requestPermission(): Promise<void> {}

  async registerDevice(): Promise<void> {}
}
