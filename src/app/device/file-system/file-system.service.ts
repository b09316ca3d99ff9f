/** Shows a file of the server in the device's own viewer. */
export abstract class FileSystemService {
  /** Answers true once the file has been handed to the viewer. */
  abstract openFile(url: string, fileName: string, mimeType?: string): Promise<boolean>;
  /** Leaves nothing on the device of the files that have been shown. */
  abstract removeOpenedFiles(): Promise<void>;
}
