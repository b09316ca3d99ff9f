import { Action, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { ReloadComponentReloadFailedComponent } from './reload-component.actions';

/**
 * A state whose failed fetch the participant sees in a page, with a button that fetches again. It extends this class
 * itself: the store library takes over the handlers of one class above a state, not of two.
 */
export abstract class ReloadableState<Model extends { failed?: boolean }> {
  protected abstract loadAgain(context: StateContext<Model>): Observable<unknown> | void;

  @Action(ReloadComponentReloadFailedComponent)
  reloadFailedComponent(context: StateContext<Model>): Observable<unknown> | void {
    return context.getState().failed ? this.loadAgain(context) : undefined;
  }
}
