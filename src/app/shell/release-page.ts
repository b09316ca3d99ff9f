const overlays = 'ion-modal, ion-loading, ion-alert';
const ends = ['ionModalDidDismiss', 'ionLoadingDidDismiss', 'ionAlertDidDismiss'];

/**
 * The toolkit hides the page from screen readers while something lies over it. Where two things leave together, as a card
 * and the loading that has ended with it, neither counts itself the last, and the page would stay hidden.
 */
export function releasePageAfterOverlays(): void {
  const release = () => {
    if (!document.querySelector(overlays)) {
      document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
      document.body.classList.remove('backdrop-no-scroll');
    }
  };
  // The element itself goes right after its event.
  ends.forEach((end) => document.addEventListener(end, () => setTimeout(release)));
}
