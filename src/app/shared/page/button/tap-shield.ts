const changes = ['Alert', 'Modal', 'ActionSheet'].flatMap((name) => [`ion${name}WillPresent`, `ion${name}WillDismiss`]);

/** Time after a tap in which further ones belong to it. */
export const tapTime = 250;

let timer: ReturnType<typeof setTimeout> | undefined;

export const getTapShield = () => document.querySelector<HTMLElement>('.tap-shield');

/** Covers the whole screen until the further taps of a quick series have come. */
export function shieldFromLateTaps(): void {
  const shield = getTapShield();
  clearTimeout(timer);
  shield?.classList.add('active');
  timer = setTimeout(() => shield?.classList.remove('active'), tapTime);
}

/**
 * Whenever a page, or something over it, comes or goes: a late tap is meant for the button that the participant saw, and would
 * press whatever has come into its place.
 */
export function shieldWhatComes(): void {
  for (const change of ['ionViewWillEnter', ...changes]) {
    document.addEventListener(change, shieldFromLateTaps, { capture: true });
  }
}
