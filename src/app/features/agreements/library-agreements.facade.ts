/*
 * Stands between the agreement pages and the store: selectors turn state into streams, and methods
 * turn calls into actions. A fetch returns nothing to its caller, as its outcome shows up in the
 * view state. An answer runs from the selected agreement, through the status update, to the stream
 * of successful updates.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createSelector, ofActionSuccessful, Store } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { DocumentViewerOpenDocument } from '@app/interaction/document-viewer/document-viewer.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { AgreementAction, type AgreementEntry } from '@app/store/agreements/agreement';
import {
  LibraryAgreementsFetchAgreements,
  LibraryAgreementsSetSelectedLibraryAgreement,
  LibraryAgreementsUpdateAgreementStatus,
} from '@app/store/agreements/library-agreements.actions';
import { LibraryAgreementsState } from '@app/store/agreements/library-agreements.state';

/**
 * Both lists may be absent as well as empty, and noData treats the two alike. With no pending list
 * and two accepted agreements it is true && false, so false; with both lists absent it is true,
 * even while pageLoading is set.
 */
const getViewState = createSelector(
  [
    LibraryAgreementsState.getPendingAgreements,
    LibraryAgreementsState.getAcceptedAgreements,
    LibraryAgreementsState.isLoading,
    LibraryAgreementsState.getFailed,
  ],
  (pendingAgreements, acceptedAgreements, pageLoading, pageLoadingFailed) => ({
    pendingAgreements,
    acceptedAgreements,
    pageLoading,
    pageLoadingFailed,
    noData: !pendingAgreements?.length && !acceptedAgreements?.length,
  }),
);

/** The participant's agreements, and how one of them is answered. */
@Injectable({ providedIn: 'root' })
export class LibraryAgreementsFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewStateLibrary$ = this.store.select(getViewState);
  readonly selectedAgreement$ = this.store.select(LibraryAgreementsState.getSelectedAgreement);
  /**
   * Emits the action itself after its handlers have completed successfully, not when it is
   * dispatched. It does not replay, so a subscriber has to be there before the update is sent.
   */
  readonly successOfActionOnAgreement$ = inject(Actions).pipe(
    ofActionSuccessful(LibraryAgreementsUpdateAgreementStatus),
  );

  fetchLibraryAgreements(): void {
    this.store.dispatch(new LibraryAgreementsFetchAgreements());
  }

  updateAgreementStatus(id: AgreementEntry['id'], status: AgreementAction, target?: string): Observable<unknown> {
    // The optional target goes to the loading service as an option and is not part of the action.
    return this.loadingService.dispatch(new LibraryAgreementsUpdateAgreementStatus({ id, status }), { target });
  }

  openAgreement(url: string): Observable<unknown> {
    // The store runs an action on dispatch, so the document is opened even when a caller ignores
    // the returned observable, as the list page does.
    return this.store.dispatch(new DocumentViewerOpenDocument(url));
  }

  /** Here nothing is put off any more, and only what was put off before can be declined. */
  selectAgreement(agreement: AgreementEntry): void {
    // An agreement whose action is DEFERRED gives true and any other action gives false. The two
    // flags stand after the spread, so they override those of the entry, and the copy leaves the
    // entry in the list as it was.
    const canDonotAccept = agreement.action === AgreementAction.DEFERRED;
    this.store.dispatch(
      new LibraryAgreementsSetSelectedLibraryAgreement({ ...agreement, canDeffer: false, canDonotAccept }),
    );
  }
}
