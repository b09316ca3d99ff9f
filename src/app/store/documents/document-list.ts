import type { StateContext } from '@ngxs/store';
import { catchError, of, throwError, type Observable } from 'rxjs';
import { From, type Group } from '@app/base/sequences';
import { loadInto, type LoadableModel } from '@app/server/errors/load-into';
import { requestOvertaken } from '@app/server/errors/silent-failures';
import type { WebApiService } from '@app/server/web-api/web-api.service';
import { keepFiltered, offerFilters, type OfferedFilters } from '@app/interaction/filters/build-filters';
import { FiltersInitializeFilters } from '@app/interaction/filters/filters.actions';
import type { FilterResults } from '@app/interaction/filters/filters.types';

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

/** A failure shows on the page alone: the fetch itself completes. */
export function fetchDocuments(
  state: object,
  webApi: WebApiService,
  context: DocumentListContext,
  id?: string,
): Observable<unknown> {
  context.patchState({ id, documents: undefined, showFilters: false });
  return webApi.post<{ documents?: LibraryDocument[] | null } | null>('documents', 'library', { id }).pipe(
    loadInto(state, context, (answer) => listOf(answer?.documents ?? []), {
      expects: false,
      isStillWanted: () => context.getState().id === id,
    }),
    catchError((error) => (error === requestOvertaken ? throwError(() => error) : of(undefined))),
  );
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

export function applyDocumentFilters(context: DocumentListContext, { filters, filteredItems }: FilterResults): void {
  context.patchState({ filters, filteredDocuments: keepFiltered(context.getState().documents, filteredItems) });
}

export function initializeDocumentFilters(
  context: DocumentListContext,
  source: FilterResults['source'],
): Observable<unknown> {
  const { filters, filterItems: items } = context.getState();
  return context.dispatch(new FiltersInitializeFilters({ filters, items, source }));
}

export function groupDocumentsByYear({ filteredDocuments }: DocumentListModel): DocumentsOfYear[] {
  return From(filteredDocuments)
    .GroupBy(({ year }) => year)
    .ToList();
}
