import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type NgxsOnInit, type StateContext } from '@ngxs/store';
import { catchError, defer, tap, throwError, type Observable } from 'rxjs';
import { AuthDoLogout } from '@app/server/actions/auth.actions';
import { FileSystemService } from '@app/device/file-system/file-system.service';
import { DocumentViewerOpenDocument } from './document-viewer.actions';
import { DocumentService } from './document.service';

export interface DocumentViewerStateModel {
  /** Whether the last document was opened in the end. */
  isOpened: boolean;
}

/** Opens the documents of the server. */
@State<DocumentViewerStateModel>({ name: 'documentViewer', defaults: { isOpened: false } })
@Injectable()
export class DocumentViewerState implements NgxsOnInit {
  private readonly documentService = inject(DocumentService);
  private readonly fileSystemService = inject(FileSystemService);

  @Selector()
  static getState(state: DocumentViewerStateModel): DocumentViewerStateModel {
    return state;
  }

  /** A session may have ended without a logout. */
  ngxsOnInit(): void {
    void this.fileSystemService.removeOpenedFiles();
  }

  @Action(AuthDoLogout)
  removeOpenedDocuments(): void {
    void this.fileSystemService.removeOpenedFiles();
  }

  @Action(DocumentViewerOpenDocument)
  openDocument(
    context: StateContext<DocumentViewerStateModel>,
    { url }: DocumentViewerOpenDocument,
  ): Observable<unknown> {
    return defer(() => this.documentService.openDocument(url)).pipe(
      tap((isOpened) => context.patchState({ isOpened })),
      catchError((error) => {
        context.patchState({ isOpened: false });
        return throwError(() => error);
      }),
    );
  }
}
