/*
 * Answers a request for an impact at once, without any effect.
 */
import { Injectable } from '@angular/core';
import { HapticsService } from './haptics.service';

@Injectable()
export class BrowserHapticsService extends HapticsService {
  async generateHapticImpact(): Promise<void> {}
}
