/** Opens a document of the server; completes when it has been opened or declined. */
export class DocumentViewerOpenDocument {
  static readonly type = '[DocumentViewer] Open Document';
  constructor(public readonly url: string) {}
}
