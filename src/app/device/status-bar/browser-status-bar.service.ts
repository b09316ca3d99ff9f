import { Injectable } from '@angular/core';
import { StatusBarService } from './status-bar.service';

@Injectable()
export class BrowserStatusBarService extends StatusBarService {
  async setStatusBarStyle(): Promise<void> {}

  async setUpAndroidStatusAndNavBar(): Promise<void> {}
}
