import { Injectable } from '@angular/core';
import { TextZoomService } from './text-zoom.service';

/** A browser gives its own setting to every page by itself. */
@Injectable()
export class BrowserTextZoomService extends TextZoomService {
  followDevice(): void {}
}
