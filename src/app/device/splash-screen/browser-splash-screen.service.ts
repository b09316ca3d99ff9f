import { Injectable } from '@angular/core';
import { SplashScreenService } from './splash-screen.service';

@Injectable()
export class BrowserSplashScreenService extends SplashScreenService {
  async show(): Promise<void> {}

  async hide(): Promise<void> {}
}
