/*
 * Translates the app's impact strengths into the styles of the Capacitor plugin and plays them.
 */
import { Injectable } from '@angular/core';
import { Haptics, ImpactStyle } from '@capacitor/haptics';
import { HapticStrength, HapticsService } from './haptics.service';

@Injectable()
export class NativeHapticsService extends HapticsService {
  generateHapticImpact(strength: HapticStrength): Promise<void> {
    // Light has no entry: it takes the fallback below, as any other unlisted strength would.
    const styles: Partial<Record<HapticStrength, ImpactStyle>> = {
      [HapticStrength.Heavy]: ImpactStyle.Heavy,
      [HapticStrength.Medium]: ImpactStyle.Medium,
    };
    return Haptics.impact({ style: styles[strength] ?? ImpactStyle.Light });
  }
}
