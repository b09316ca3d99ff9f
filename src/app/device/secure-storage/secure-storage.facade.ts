import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { defer, map, of, switchMap, tap, type Observable } from 'rxjs';
import { SecureStoreGetValueForKey, SecureStoreSetValueForKey } from './secure-store.actions';
import { SecureStorageState, type FetchedItem } from './secure-storage.state';

/** How a state keeps one of its values on the device without ever writing over what it could not read. */
@Injectable({ providedIn: 'root' })
export class SecureStorageFacade {
  private readonly store = inject(Store);
  private readonly unreadKeys = new Set<string>();

  /** The stored text, or null when nothing is stored or the read failed. Emits once and never fails. */
  read(key: string): Observable<string | null> {
    return this.fetch(key).pipe(
      tap((item) => {
        if (item?.failed) {
          this.unreadKeys.add(key);
        } else {
          this.unreadKeys.delete(key);
        }
      }),
      map((item) => item?.value ?? null),
    );
  }

  /**
   * Stores a text. `textToStore` is given the stored text that an earlier, failed read has missed, else null: the owner
   * takes it into its own state before it answers with the text to keep.
   */
  write(key: string, textToStore: (missed: string | null) => string): Observable<void> {
    return defer(() => (this.unreadKeys.delete(key) ? this.fetch(key) : of(null))).pipe(
      switchMap((missed) =>
        this.store.dispatch(new SecureStoreSetValueForKey(key, textToStore(missed?.value ?? null))),
      ),
    );
  }

  private fetch(key: string): Observable<FetchedItem | null> {
    return this.store.dispatch(new SecureStoreGetValueForKey(key)).pipe(
      map(() => this.store.selectSnapshot(SecureStorageState.lastFetchedItem)),
      map((item) => (item?.key === key ? item : null)),
    );
  }
}
