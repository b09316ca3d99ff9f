import { Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { BrandingLoadingState } from './branding.actions';

export interface BrandingStateModel {
  isLoaded: boolean;
}

/** Whether the branding page has handed over to the app in this run. */
@State<BrandingStateModel>({ name: 'branding', defaults: { isLoaded: false } })
@Injectable()
export class BrandingState {
  @Selector()
  static getLoadingState(state: BrandingStateModel): boolean {
    return state.isLoaded;
  }

  @Action(BrandingLoadingState)
  UpdateBrandingState(context: StateContext<BrandingStateModel>, { isLoaded }: BrandingLoadingState): void {
    context.patchState({ isLoaded });
  }
}
