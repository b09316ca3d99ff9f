import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { catchError, defer, EMPTY, tap, type Observable } from 'rxjs';
import { BuildConfig } from '@app/base/settings/build-config';
import { MSG_DEVICE_NOT_SECURE, SecureStorageService } from './secure-storage.service';
import { SecureStoreGetValueForKey, SecureStoreSetValueForKey } from './secure-store.actions';

export interface FetchedItem {
  key: string;
  value: string | null;
  /** The device could not tell whether anything is stored. */
  failed?: true;
}

export interface SecureStorageStateModel {
  lastFetchedItem: FetchedItem | null;
  /** False once the device has refused to store anything. */
  secureStorageAvailable: boolean;
}

type SecureStorageContext = StateContext<SecureStorageStateModel>;

/** The front of the device's secure store. Its actions never fail; what went wrong shows in this state. */
@State<SecureStorageStateModel>({
  name: 'secureStorage',
  defaults: { lastFetchedItem: null, secureStorageAvailable: true },
})
@Injectable()
export class SecureStorageState {
  private readonly secureStorageService = inject(SecureStorageService);

  @Selector()
  static secureStorageAvailable(state: SecureStorageStateModel): boolean {
    return state.secureStorageAvailable;
  }

  @Selector()
  static lastFetchedItem(state: SecureStorageStateModel): FetchedItem | null {
    return state.lastFetchedItem;
  }

  // The handlers are streams: an action completes in the turn that writes the item, before another read can replace it.

  @Action(SecureStoreGetValueForKey)
  getValueForKey(context: SecureStorageContext, { key }: SecureStoreGetValueForKey): Observable<unknown> {
    return defer(() => this.secureStorageService.getValueForKey(key)).pipe(
      tap((value) => {
        context.patchState({ lastFetchedItem: { key, value } });
        markAvailable(context, true);
      }),
      catchError((failure: unknown) => {
        context.patchState({
          lastFetchedItem: isKeyMissing(failure) ? { key, value: null } : { key, value: null, failed: true },
        });
        markUnavailableAfter(context, failure);
        return EMPTY;
      }),
    );
  }

  @Action(SecureStoreSetValueForKey)
  setValueForKey(context: SecureStorageContext, { key, value }: SecureStoreSetValueForKey): Observable<unknown> {
    if (!BuildConfig.allowLocalStorage) {
      return EMPTY;
    }
    return defer(() => this.secureStorageService.setValueForKey(key, value)).pipe(
      tap(() => markAvailable(context, true)),
      catchError((failure: unknown) => {
        markUnavailableAfter(context, failure);
        return EMPTY;
      }),
    );
  }
}

function markUnavailableAfter(context: SecureStorageContext, failure: unknown): void {
  if (messageOf(failure).includes(MSG_DEVICE_NOT_SECURE)) {
    markAvailable(context, false);
  }
}

function markAvailable(context: SecureStorageContext, secureStorageAvailable: boolean): void {
  if (context.getState().secureStorageAvailable !== secureStorageAvailable) {
    context.patchState({ secureStorageAvailable });
  }
}

function isKeyMissing(failure: unknown): boolean {
  return /Key \[(.*?)\] not found/.test(messageOf(failure));
}

function messageOf(failure: unknown): string {
  return String((failure as Error | undefined)?.message ?? '');
}
