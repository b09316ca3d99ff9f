import { Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { FilterSource } from '@app/interaction/filters/filters.types';
import {
  DocumentListState,
  emptyDocumentList,
  groupDocumentsByYear,
  type DocumentListModel,
  type DocumentsOfYear,
  type LibraryDocument,
} from './document-list';
import { DocumentsFetch, DocumentsRefresh } from './documents.actions';

/** The documents of one plan. */
@State<DocumentListModel>({ name: 'planDocuments', defaults: emptyDocumentList })
@Injectable()
export class PlanDocumentsState extends DocumentListState {
  protected readonly source = FilterSource.PLAN_DOCUMENTS;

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

  @Action(DocumentsRefresh)
  refreshDocuments(context: StateContext<DocumentListModel>): Observable<unknown> | void {
    const { id } = context.getState();
    return id === undefined ? undefined : context.dispatch(new DocumentsFetch(id));
  }
}
