import { Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { LoadingStopLoader } from '@app/server/actions/loading.actions';
import { LoadingStartLoading } from './loading.actions';

export interface LoadingInfo {
  isLoading: boolean;
  /** The name of the button that shows the loading; none means the whole screen. */
  target: string | null;
}

/** One loading for the whole app: a start replaces the one before, and any stop ends it. */
@State<LoadingInfo>({ name: 'loading', defaults: { isLoading: false, target: null } })
@Injectable()
export class LoadingState {
  @Selector()
  static getLoadingInfo(state: LoadingInfo): LoadingInfo {
    return state;
  }

  @Selector()
  static getLoading(state: LoadingInfo): boolean {
    return state.isLoading;
  }

  @Action(LoadingStartLoading)
  startLoading(context: StateContext<LoadingInfo>, { payload }: LoadingStartLoading): void {
    context.setState({ isLoading: true, target: payload.target || null });
  }

  @Action(LoadingStopLoader)
  stopLoading(context: StateContext<LoadingInfo>): void {
    context.setState({ isLoading: false, target: null });
  }
}
