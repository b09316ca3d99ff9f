import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngxs/store';
import { SymbolicLinksHandleInternalLinkRequest } from '@app/interaction/symbolic-links/symbolic-links.actions';
import { DocumentViewerOpenDocument } from '@app/interaction/document-viewer/document-viewer.actions';
import { FilterSource } from '@app/interaction/filters/filters.types';
import type { DocumentListModel, DocumentsOfYear } from '@app/store/documents/document-list';
import { DocumentsFetch, DocumentsResetDocumentFilters } from '@app/store/documents/documents.actions';
import { LibraryDocumentsState } from '@app/store/documents/library-documents.state';
import { PlanDocumentsState } from '@app/store/documents/plan-documents.state';

// The store keeps what a selector reads beside its function, so that each needs one of its own.
const getLibraryView = createSelector(
  [LibraryDocumentsState.getState, LibraryDocumentsState.getDocumentGroupsByYear],
  (list, documentsByYear) => toViewState(list, documentsByYear),
);
const getPlanView = createSelector(
  [PlanDocumentsState.getState, PlanDocumentsState.getDocumentGroupsByYear],
  (list, documentsByYear) => toViewState(list, documentsByYear),
);

function toViewState(list: DocumentListModel, documentsByYear: DocumentsOfYear[]) {
  return {
    documentsByYear,
    pageLoading: list.isLoading,
    pageLoadingFailed: list.failed,
    filteredDocuments: list.filteredDocuments,
    showFilters: list.showFilters,
    selectedFiltersCount: list.filters.filter(({ isSelected }) => isSelected).length,
    noData: !documentsByYear.length,
  };
}

/** The documents of the participant, or of one plan. */
@Injectable({ providedIn: 'root' })
export class DocumentsFacade {
  private readonly store = inject(Store);

  readonly libraryDocumentsViewState$ = this.store.select(getLibraryView);
  readonly planDocumentsViewState$ = this.store.select(getPlanView);

  getDocuments(id?: string): void {
    this.store.dispatch(new DocumentsFetch(id));
  }

  resetDocumentFilters(planId?: string): void {
    const source = planId === undefined ? FilterSource.LIBRARY_DOCUMENTS : FilterSource.PLAN_DOCUMENTS;
    this.store.dispatch(new DocumentsResetDocumentFilters(source));
  }

  openDocument(url: string): void {
    this.store.dispatch(new DocumentViewerOpenDocument(url));
  }

  openDocumentLibrary(): void {
    this.store.dispatch(new SymbolicLinksHandleInternalLinkRequest('DOCUMENTS'));
  }
}
