/*
 * Answers from a snapshot of the store at the moment of the call, so whoever needs a later change
 * must ask again.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { CapabilitiesState } from './capabilities.state';

@Injectable({ providedIn: 'root' })
export class CapabilitiesFacade {
  private readonly store = inject(Store);

  isCapabilityEnabled(name: string): boolean {
    return this.store.selectSnapshot(CapabilitiesState.isCapabilityEnabled)(name);
  }
}
