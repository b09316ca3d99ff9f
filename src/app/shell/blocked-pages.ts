import { DOCUMENT, inject, Injectable } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { Store } from '@ngxs/store';
import { combineLatest, distinctUntilChanged, filter, map, startWith, switchMap } from 'rxjs';
import { getCurrentFlow } from '@app/interaction/flow/flow.selectors';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { endsNavigation } from '@app/interaction/navigation/navigation.service';
import { untilTapIsOver } from '@app/interaction/taps/tap-under-way';

const focusEvents = ['blur', 'focusout', 'focus', 'focusin'];
const overlayDismissals = ['Alert', 'Modal', 'ActionSheet', 'Loading'].map((name) => `ion${name}DidDismiss`);

/**
 * While something loads, the pages take no input, wherever it comes from: an entry changed then would come too late to be
 * sent. Nor does the page of a wizard while the next one loads: it would send again what led there. What lies over the pages
 * stays usable.
 */
@Injectable({ providedIn: 'root' })
export class BlockedPages {
  private readonly document = inject(DOCUMENT);
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly loadingService = inject(LoadingService);
  /** Had the focus when the pages were blocked. It has not been left, and so hears nothing of the blocking. */
  private interrupted: HTMLElement | null = null;
  private movesFocus = false;

  followLoading(): void {
    focusEvents.forEach((type) => this.document.defaultView?.addEventListener(type, this.silence, { capture: true }));
    this.document.addEventListener('ionViewWillLeave', ({ target }) => this.leave(target as Node), { capture: true });
    // The page that leaves hears of it right after the one that comes, and a title may come later than its page.
    ['ionViewWillEnter', 'ionViewDidEnter'].forEach((type) =>
      this.document.addEventListener(type, ({ target }) => queueMicrotask(() => this.enter(target as HTMLElement)), {
        capture: true,
      }),
    );
    // The overlay itself is removed right after its event.
    overlayDismissals.forEach((type) =>
      this.document.addEventListener(type, () => setTimeout(() => this.returnFocus())),
    );
    const isWizardMoving$ = this.router.events.pipe(
      filter((event) => event instanceof NavigationStart || endsNavigation(event)),
      map((event) => event instanceof NavigationStart && !!this.store.selectSnapshot(getCurrentFlow)),
      startWith(false),
    );
    combineLatest([this.loadingService.loadingInfo$, isWizardMoving$])
      .pipe(
        map(([{ isLoading }, isWizardMoving]) => isLoading || isWizardMoving),
        // A loading that starts and stops in one turn blocks nothing.
        switchMap((isLoading) => (isLoading ? untilTapIsOver() : Promise.resolve()).then(() => isLoading)),
        distinctUntilChanged(),
      )
      .subscribe((isLoading) => this.block(isLoading));
  }

  private get pages(): HTMLElement | null {
    return this.document.querySelector('ion-app > ion-router-outlet');
  }

  private block(isBlocked: boolean): void {
    const { pages } = this;
    if (!pages) {
      return;
    }
    const focused = this.document.activeElement as HTMLElement | null;
    if (isBlocked && focused && pages.contains(focused)) {
      this.interrupted = focused;
      this.moveFocus(() => focused.blur());
    }
    pages.inert = isBlocked;
    this.returnFocus();
  }

  /** Not while something lies over the pages: it has the focus. */
  private returnFocus(): void {
    const { interrupted, pages } = this;
    const { activeElement } = this.document;
    const isFree = !activeElement || activeElement.contains(interrupted);
    if (!interrupted || !pages || pages.inert || !(isFree || pages.contains(activeElement))) {
      return;
    }
    this.interrupted = null;
    if (isFree) {
      this.moveFocus(() => interrupted.focus({ preventScroll: true }));
    }
    if (this.document.activeElement !== interrupted) {
      tellThatItIsLeft(interrupted);
    }
  }

  /** Whoever types on while one page gives way to the next must not change what lies beneath. */
  private leave(page: Node): void {
    const { activeElement } = this.document;
    if (page.contains(activeElement)) {
      (activeElement as HTMLElement).blur();
    }
    if (this.interrupted && page.contains(this.interrupted)) {
      tellThatItIsLeft(this.interrupted);
      this.interrupted = null;
    }
  }

  /** The keyboard goes on with the page that comes, not with the one beneath, and a screen reader tells which it is. */
  private enter(page: HTMLElement): void {
    const focused = this.interrupted ?? this.document.activeElement;
    if (this.pages?.contains(page) && (focused === page || !page.contains(focused))) {
      const start = page.querySelector('h1') ?? page;
      start.tabIndex = -1;
      this.interrupted = start;
      this.returnFocus();
    }
  }

  private moveFocus(move: () => void): void {
    this.movesFocus = true;
    move();
    this.movesFocus = false;
  }

  private readonly silence = (event: Event): void => {
    if (this.movesFocus) {
      event.stopImmediatePropagation();
    }
  };
}

function tellThatItIsLeft(field: HTMLElement): void {
  field.dispatchEvent(new FocusEvent('blur'));
  field.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
}
