import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { FiltersApplyFilterResults } from '@app/interaction/filters/filters.actions';
import { FilterSource } from '@app/interaction/filters/filters.types';
import { ReloadComponentReloadFailedComponent } from '@app/interaction/loading/reload-component.actions';
import {
  applyDocumentFilters,
  emptyDocumentList,
  fetchDocuments,
  groupDocumentsByYear,
  initializeDocumentFilters,
  type DocumentListModel,
  type DocumentsOfYear,
  type LibraryDocument,
} from './document-list';
import { DocumentsFetch, DocumentsRefresh, DocumentsResetDocumentFilters } from './documents.actions';

type DocumentListContext = StateContext<DocumentListModel>;

/** The documents of one plan. */
@State<DocumentListModel>({ name: 'planDocuments', defaults: emptyDocumentList })
@Injectable()
export class PlanDocumentsState {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getState(state: DocumentListModel): DocumentListModel {
    return state;
  }

  @Selector()
  static getFilteredDocument({ filteredDocuments }: DocumentListModel): readonly LibraryDocument[] {
    return filteredDocuments;
  }

  @Selector()
  static getDocumentGroupsByYear(state: DocumentListModel): DocumentsOfYear[] {
    return groupDocumentsByYear(state);
  }

  @Action(DocumentsFetch)
  fetchEvents(context: DocumentListContext, { id }: DocumentsFetch): Observable<unknown> | void {
    return id !== undefined ? fetchDocuments(this, this.webApi, context, id) : undefined;
  }

  @Action(DocumentsRefresh)
  refreshDocuments(context: DocumentListContext): Observable<unknown> | void {
    const { id } = context.getState();
    return id === undefined ? undefined : context.dispatch(new DocumentsFetch(id));
  }

  @Action(ReloadComponentReloadFailedComponent)
  reloadFailedComponent(context: DocumentListContext): Observable<unknown> | void {
    const { failed, id } = context.getState();
    return failed ? context.dispatch(new DocumentsFetch(id)) : undefined;
  }

  @Action(FiltersApplyFilterResults)
  applyDocumentFilterResults(context: DocumentListContext, { payload }: FiltersApplyFilterResults): void {
    if (payload.source === FilterSource.PLAN_DOCUMENTS) {
      applyDocumentFilters(context, payload);
    }
  }

  @Action(DocumentsResetDocumentFilters)
  resetDocumentFilters(
    context: DocumentListContext,
    { source }: DocumentsResetDocumentFilters,
  ): Observable<unknown> | void {
    return source === FilterSource.PLAN_DOCUMENTS ? initializeDocumentFilters(context, source) : undefined;
  }
}
