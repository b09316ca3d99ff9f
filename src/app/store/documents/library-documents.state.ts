import { Injectable } from '@angular/core';
import { Selector, State } from '@ngxs/store';
import { FilterSource } from '@app/interaction/filters/filters.types';
import {
  DocumentListState,
  emptyDocumentList,
  groupDocumentsByYear,
  type DocumentListModel,
  type DocumentsOfYear,
  type LibraryDocument,
} from './document-list';

/** Every document that the participant has. */
@State<DocumentListModel>({ name: 'libraryDocuments', defaults: emptyDocumentList })
@Injectable()
export class LibraryDocumentsState extends DocumentListState {
  protected readonly source = FilterSource.LIBRARY_DOCUMENTS;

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
}
