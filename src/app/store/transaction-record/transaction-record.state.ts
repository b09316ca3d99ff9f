/*
 * Opens a document of a transaction in two steps. The state first fetches the server's description
 * of the document and stores it, then dispatches an action that makes the document viewer open the
 * same address. The state keeps only the latest description, so opening another document replaces
 * it.
 */
import { inject, Injectable } from '@angular/core';
import { Action, State, type StateContext } from '@ngxs/store';
import { switchMap, type Observable } from 'rxjs';
import { toQueryString } from '@app/base/helpers';
import { loadInto } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { DocumentViewerOpenDocument } from '@app/interaction/document-viewer/document-viewer.actions';

export class TransactionRecordDownloadOpenTransactionRecordDocument {
  static readonly type = '[Transaction Record Download] Open Transaction Record Document';
  constructor(public readonly id: string) {}
}

export interface TransactionRecordStateModel {
  /** The server's description of the document opened last. */
  transactionDocument: object | null;
}

/** Opens the documents of a transaction. */
@State<TransactionRecordStateModel>({
  name: 'transactionRecord',
  defaults: { transactionDocument: null },
})
@Injectable()
export class TransactionRecordState {
  private readonly webApi = inject(WebApiService);

  @Action(TransactionRecordDownloadOpenTransactionRecordDocument)
  openDocument(
    context: StateContext<TransactionRecordStateModel>,
    { id }: TransactionRecordDownloadOpenTransactionRecordDocument,
  ): Observable<unknown> {
    // Used twice, for the description and for the viewer's path, so that both name the same
    // document.
    const action = `confirmation${toQueryString({ documentId: id, documentType: 'attachment' })}`;
    // The order matters: switchMap dispatches to the viewer only once a value has come through
    // loadInto, so an error passed on from there opens no viewer.
    return this.webApi.get<object>('transactions', action).pipe(
      // The document itself is another answer.
      loadInto(this, context, (transactionDocument) => ({ transactionDocument }), { expects: false }),
      switchMap(() => context.dispatch(new DocumentViewerOpenDocument(`transactions/${action}`))),
    );
  }
}
