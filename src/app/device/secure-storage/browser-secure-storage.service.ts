/*
 * Reads, writes and removes values under a common prefix; a key without a value reads as null.
 */
import { Injectable } from '@angular/core';
import { SecureStorageService } from './secure-storage.service';

/**
 * The key "date" is stored as "tlm3-date". With another prefix, values written before would no
 * longer be found.
 */
const prefix = 'tlm3-';

/** Keeps the values in the browser's local storage; nothing there is encrypted. */
@Injectable()
export class BrowserSecureStorageService extends SecureStorageService {
  async getValueForKey(key: string): Promise<string | null> {
    return localStorage.getItem(prefix + key);
  }

  async setValueForKey(key: string, value: string): Promise<void> {
    localStorage.setItem(prefix + key, value);
  }

  async removeKey(key: string): Promise<void> {
    localStorage.removeItem(prefix + key);
  }

  async keys(): Promise<string[]> {
    return [];
  }

  async clearKeys(): Promise<void> {
    localStorage.clear();
  }
}
