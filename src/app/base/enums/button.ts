/** The visual weight of a button, strongest first. */
export const ButtonKind = {
  BOSS: 'boss',
  DIRECTOR: 'director',
  MANAGER: 'manager',
  LINE_MANAGER: 'line-manager',
  WORKER: 'worker',
} as const;
export type ButtonKind = (typeof ButtonKind)[keyof typeof ButtonKind];

export const ButtonSize = { NORMAL: 'normal', SMALL: 'small' } as const;
export type ButtonSize = (typeof ButtonSize)[keyof typeof ButtonSize];

export const ButtonState = { ENABLED: 'enabled', DISABLED: 'disabled' } as const;
export type ButtonState = (typeof ButtonState)[keyof typeof ButtonState];
