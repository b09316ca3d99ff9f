const overlays = ['ion-alert', 'ion-modal', 'ion-action-sheet', 'ion-loading'];
const dismissals = ['Alert', 'Modal', 'ActionSheet', 'Loading'].map((name) => `ion${name}DidDismiss`);

/**
 * The toolkit hides the pages from screen readers while something lies over them. Of two overlays that leave at the same
 * time each takes the other for one that stays, and the pages would be hidden for good.
 */
export function revealPagesAfterOverlays(document: Document): void {
  const reveal = (): void => {
    if (!document.querySelector(overlays.map((name) => `${name}:not(.overlay-hidden)`).join())) {
      document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
      document.body.classList.remove('backdrop-no-scroll');
    }
  };
  for (const dismissal of dismissals) {
    // The overlay itself is removed right after its event.
    document.addEventListener(dismissal, () => setTimeout(reveal));
  }
}
