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

/**
 * The toolkit makes every header a banner, of which screen readers expect one. A sheet over another one would bring a second,
 * and in a dialog it says nothing.
 */
export function keepBannersToPages(document: Document): void {
  const takeBanner = ({ target }: Event): void =>
    (target as HTMLElement).querySelectorAll('ion-header').forEach((header) => header.removeAttribute('role'));
  document.addEventListener('ionModalDidPresent', takeBanner, { capture: true });
}

/**
 * The toolkit hides a page that another one has covered only a moment later, and not if the browser's address names it then.
 * That is so until a press of the browser's back button has been refused, and the page would stay there for good.
 */
export function hideCoveredPages(document: Document): void {
  const hide = ({ target }: Event): void => {
    const page = target as HTMLElement;
    if (page.matches('ion-router-outlet > :has(~ .ion-page:not(.ion-page-hidden))')) {
      page.setAttribute('aria-hidden', 'true');
      page.classList.add('ion-page-hidden');
    }
  };
  document.addEventListener('ionViewDidLeave', hide, { capture: true });
}
