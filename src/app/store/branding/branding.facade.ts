import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { BrandingLoadingState } from './branding.actions';
import { BrandingState } from './branding.state';

@Injectable({ providedIn: 'root' })
export class BrandingFacade {
  private readonly store = inject(Store);

  readonly getLoadingState$ = this.store.select(BrandingState.getLoadingState);

  updateLoadingState(isLoaded: boolean): void {
    this.store.dispatch(new BrandingLoadingState(isLoaded));
  }
}
