import { DOCUMENT, inject, Injectable } from '@angular/core';
import { SymbolicLinkService } from '@app/interaction/symbolic-links/symbolic-link.service';

/**
 * An ordinary link, as any text of the server may hold it, would put another page in the place of the app and end the
 * session. It is followed as the app's own links are. Whatever answers its link itself has said so before.
 */
@Injectable({ providedIn: 'root' })
export class OrdinaryLinks {
  private readonly document = inject(DOCUMENT);
  private readonly symbolicLinkService = inject(SymbolicLinkService);

  startFollowing(): void {
    this.document.addEventListener('click', (event) => {
      // Some texts stand in a shadow root, where the event names only its host.
      const link = event.composedPath().find((element) => element instanceof Element && element.matches('a, area'));
      const address = link instanceof Element && (link.getAttribute('href') ?? link.getAttribute('xlink:href'));
      if (event.defaultPrevented || typeof address !== 'string' || !URL.canParse(address, this.document.baseURI)) {
        return;
      }
      const { protocol, origin, href } = new URL(address, this.document.baseURI);
      if (/^https?:$/.test(protocol)) {
        event.preventDefault();
        const isOutside = origin !== this.document.location.origin;
        // A place within the page would be looked for at the address of the start.
        if (isOutside || !address.startsWith('#')) {
          this.symbolicLinkService.handleLinkRequest(isOutside ? href : address);
        }
      }
    });
  }
}
