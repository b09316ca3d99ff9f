import { inject } from '@angular/core';
import { Action, type StateContext } from '@ngxs/store';
import { catchError, of, throwError, type Observable } from 'rxjs';
import { From, type Group } from '@app/base/sequences';
import { loadInto, type LoadableModel } from '@app/server/errors/load-into';
import { requestOvertaken } from '@app/server/errors/silent-failures';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { keepFiltered, offerFilters, type OfferedFilters } from '@app/interaction/filters/build-filters';
import { FiltersApplyFilterResults, FiltersInitializeFilters } from '@app/interaction/filters/filters.actions';
import { FilterSource } from '@app/interaction/filters/filters.types';
import { ReloadComponentReloadFailedComponent } from '@app/interaction/loading/reload-component.actions';
import { DocumentsFetch, DocumentsResetDocumentFilters } from './documents.actions';

export interface LibraryDocument {
  id: string | number;
  documentType?: string | null;
  year?: string | number | null;
  date?: Date | null;
  description?: string | null;
  url: string;
}

export type DocumentsOfYear = Group<LibraryDocument['year'], LibraryDocument>;

/** A list of documents, of which filters may hide some. */
export interface DocumentListModel extends LoadableModel, OfferedFilters {
  /** The plan of the last fetch; none for the library. */
  id?: string;
  documents?: readonly LibraryDocument[];
  filteredDocuments: readonly LibraryDocument[];
}

type DocumentListContext = StateContext<DocumentListModel>;

export const emptyDocumentList: DocumentListModel = {
  documents: [],
  filteredDocuments: [],
  filters: [],
  filterItems: [],
  showFilters: false,
  isLoading: false,
  failed: false,
};

/** What both lists do alike; the source of their filters tells them apart. Selectors belong to one state and stay there. */
export abstract class DocumentListState {
  private readonly webApi = inject(WebApiService);
  protected abstract readonly source: FilterSource;

  /** A failure shows on the page alone: the fetch itself completes. */
  @Action(DocumentsFetch)
  fetchEvents(context: DocumentListContext, { id }: DocumentsFetch): Observable<unknown> | void {
    if (this.source !== (id === undefined ? FilterSource.LIBRARY_DOCUMENTS : FilterSource.PLAN_DOCUMENTS)) {
      return;
    }
    context.patchState({ id, documents: undefined, showFilters: false });
    return this.webApi.post<{ documents?: LibraryDocument[] | null } | null>('documents', 'library', { id }).pipe(
      loadInto(this, context, (answer) => listOf(answer?.documents ?? []), {
        expects: false,
        isStillWanted: () => context.getState().id === id,
      }),
      catchError((error) => (error === requestOvertaken ? throwError(() => error) : of(undefined))),
    );
  }

  /** No `ReloadableState`: the store library takes over the handlers of one class above a state, not of two. */
  @Action(ReloadComponentReloadFailedComponent)
  reloadFailedComponent(context: DocumentListContext): Observable<unknown> | void {
    const { failed, id } = context.getState();
    return failed ? context.dispatch(new DocumentsFetch(id)) : undefined;
  }

  @Action(FiltersApplyFilterResults)
  applyDocumentFilterResults(context: DocumentListContext, { payload }: FiltersApplyFilterResults): void {
    if (payload.source === this.source) {
      const filteredDocuments = keepFiltered(context.getState().documents, payload.filteredItems);
      context.patchState({ filters: payload.filters, filteredDocuments });
    }
  }

  @Action(DocumentsResetDocumentFilters)
  resetDocumentFilters(
    context: DocumentListContext,
    { source }: DocumentsResetDocumentFilters,
  ): Observable<unknown> | void {
    if (source === this.source) {
      const { filters, filterItems: items } = context.getState();
      return context.dispatch(new FiltersInitializeFilters({ filters, items, source }));
    }
  }
}

function listOf(documents: readonly LibraryDocument[]): Partial<DocumentListModel> {
  return {
    documents,
    filteredDocuments: documents,
    ...offerFilters(
      documents.map(({ id, documentType, year }) => ({ type: documentType, year, id })),
      'TYPE',
      'YEAR',
    ),
  };
}

export function groupDocumentsByYear({ filteredDocuments }: DocumentListModel): DocumentsOfYear[] {
  return From(filteredDocuments)
    .GroupBy(({ year }) => year)
    .ToList();
}
