import { inject, Injectable } from '@angular/core';
import { FileOpener } from '@capacitor-community/file-opener';
import { Directory, Filesystem } from '@capacitor/filesystem';
import { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';
import { csrfTokenName, readCsrfToken } from '@app/server/web-api/csrf-token';
import { logFailure } from '../log-failure';
import { FileSystemService } from './file-system.service';

/**
 * Holds the opened documents and nothing else, so that it can go as a whole. Of the places that a download can reach, only
 * this one is in no backup of an iPhone or an Android phone.
 */
const openedFiles = { path: 'opened-documents', directory: Directory.Cache };

@Injectable()
export class NativeFileSystemService extends FileSystemService {
  private readonly backendExceptionLogService = inject(BackendExceptionLogService);

  async openFile(url: string, fileName: string, mimeType?: string): Promise<boolean> {
    if (!url?.trim() || !fileName?.trim()) {
      throw new Error('Url or FileName can not be null or empty.');
    }
    return logFailure(this.backendExceptionLogService, async () => {
      const path = `${openedFiles.path}/${insideDirectory(fileName)}`;
      const headers = { [csrfTokenName]: readCsrfToken() ?? '' };
      // Android makes no folder for a download. There may be one already; without any, the download says so.
      await Filesystem.mkdir({ ...openedFiles, recursive: true }).catch(() => undefined);
      await Filesystem.downloadFile({ url, headers, path, directory: openedFiles.directory });
      const { uri } = await Filesystem.getUri({ path, directory: openedFiles.directory });
      await FileOpener.open({ filePath: uri, contentType: mimeType });
      return true;
    });
  }

  async removeOpenedFiles(): Promise<void> {
    try {
      await Filesystem.rmdir({ ...openedFiles, recursive: true });
    } catch {
      // Nothing has been opened since the last time, or the next start removes it.
    }
  }
}

/** Document names come from outside; none may lead to another of the app's files. */
function insideDirectory(fileName: string): string {
  return fileName
    .split(/[\\/]/)
    .filter((part) => part && part !== '.' && part !== '..')
    .join('/');
}
