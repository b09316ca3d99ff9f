/*
 * Shows a file by opening its address in a new browser tab, so there is nothing stored to remove
 * afterwards.
 */
import { Injectable } from '@angular/core';
import { delay } from '@app/base/helpers';
import { FileSystemService } from './file-system.service';

@Injectable()
export class BrowserFileSystemService extends FileSystemService {
  async openFile(url: string): Promise<boolean> {
    window.open(url, '_blank', 'noopener');
    await delay(0);
    return true;
  }

  async removeOpenedFiles(): Promise<void> {}
}
