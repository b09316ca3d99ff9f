export enum HapticStrength {
  Heavy = 'HEAVY',
  Medium = 'MEDIUM',
  Light = 'LIGHT',
}

/** Impacts that the hand feels. */
export abstract class HapticsService {
  abstract generateHapticImpact(strength: HapticStrength): Promise<void>;
}
