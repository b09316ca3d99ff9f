import { Injectable } from '@angular/core';
import { nextTurn } from '../next-turn';
import { FileSystemService } from './file-system.service';

@Injectable()
export class BrowserFileSystemService extends FileSystemService {
  async openFile(url: string): Promise<boolean> {
    window.open(url, '_blank', 'noopener');
    await nextTurn();
    return true;
  }
}
