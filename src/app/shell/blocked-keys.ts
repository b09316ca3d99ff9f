import { DOCUMENT, inject, Injectable } from '@angular/core';
import { LoadingService } from '@app/store/loading/loading.service';

/**
 * What takes no touches takes no keys either: the page beneath a running request, and one that gives way to the next. An
 * entry changed there would come too late to be sent.
 */
@Injectable({ providedIn: 'root' })
export class BlockedKeys {
  private readonly document = inject(DOCUMENT);
  private readonly loadingService = inject(LoadingService);

  startRefusing(): void {
    const refuse = (event: Event) => {
      const page = event.target instanceof Element && event.target.closest('ion-router-outlet > .ion-page');
      if (page && (this.loadingService.isLoading || isCovered(page)) && !leavesPageAsItIs(event)) {
        event.preventDefault();
        event.stopImmediatePropagation();
      }
    };
    ['keydown', 'cut', 'paste'].forEach((type) => this.document.addEventListener(type, refuse, { capture: true }));
  }
}

function isCovered(page: Element): boolean {
  return page.matches(':has(~ .ion-page:not(.ion-page-hidden, .ion-page-invisible))');
}

/** The ways around the page, and the browser's own keys. */
function leavesPageAsItIs(event: Event): boolean {
  return event instanceof KeyboardEvent && (/^(Tab|Escape|F\d+)$/.test(event.key) || event.ctrlKey || event.metaKey);
}
