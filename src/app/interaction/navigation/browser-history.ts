import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';

/** The pages that the browser remembers, in the order in which its own buttons lead through them. */
@Injectable({ providedIn: 'root' })
export class BrowserHistory {
  private readonly location = inject(Location);
  private readonly addresses: (string | undefined)[] = [];
  private position = 0;

  constructor() {
    inject(Router).events.subscribe((event) => {
      if (event instanceof NavigationEnd) {
        this.position = this.currentEntry;
        this.addresses[this.position] = event.urlAfterRedirects;
      }
    });
  }

  /** The addresses to which the browser's back button leads from the page on screen, one after the other. */
  get addressesBefore(): (string | undefined)[] {
    return this.addresses.slice(0, this.position).reverse();
  }

  /** How many pages the browser has gone back from the page on screen; less than none when it has gone forward. */
  get distanceBack(): number {
    return this.position - this.currentEntry;
  }

  /** The router counts the pages to be able to return to one. */
  private get currentEntry(): number {
    return (this.location.getState() as { ɵrouterPageId?: number } | null)?.ɵrouterPageId ?? this.position;
  }
}
