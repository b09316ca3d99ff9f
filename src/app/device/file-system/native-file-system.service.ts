import { inject, Injectable } from '@angular/core';
import { FileOpener } from '@capacitor-community/file-opener';
import { Directory, Filesystem } from '@capacitor/filesystem';
import { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';
import { csrfTokenName, readCsrfToken } from '@app/server/web-api/csrf-token';
import { logFailure } from '../log-failure';
import { FileSystemService } from './file-system.service';

@Injectable()
export class NativeFileSystemService extends FileSystemService {
  private readonly backendExceptionLogService = inject(BackendExceptionLogService);

  async openFile(url: string, fileName: string, mimeType?: string): Promise<boolean> {
    if (!url?.trim() || !fileName?.trim()) {
      throw new Error('Url or FileName can not be null or empty.');
    }
    return logFailure(this.backendExceptionLogService, async () => {
      const path = insideDirectory(fileName);
      const headers = { [csrfTokenName]: readCsrfToken() ?? '' };
      await Filesystem.downloadFile({ url, headers, path, directory: Directory.Data, recursive: true });
      const { uri } = await Filesystem.getUri({ path, directory: Directory.Data });
      await FileOpener.open({ filePath: uri, contentType: mimeType });
      return true;
    });
  }
}

/** Document names come from outside; none may lead to another of the app's files. */
function insideDirectory(fileName: string): string {
  return fileName
    .split(/[\\/]/)
    .filter((part) => part && part !== '.' && part !== '..')
    .join('/');
}
