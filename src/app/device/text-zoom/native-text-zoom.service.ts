import { DOCUMENT, inject, Injectable } from '@angular/core';
import { TextZoom } from '@capacitor/text-zoom';
import { filter, startWith } from 'rxjs';
import { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';
import { AppActiveState } from '@app/server/session/application.actions';
import { logFailure } from '../log-failure';
import { NativeAppService } from '../native-app/native-app.service';
import { TextZoomService } from './text-zoom.service';

/** An iPhone offers letters of three times the size, of which a line of a phone has room for no more than a word. */
const LARGEST = 2;

@Injectable()
export class NativeTextZoomService extends TextZoomService {
  private readonly nativeAppService = inject(NativeAppService);
  private readonly backendExceptionLogService = inject(BackendExceptionLogService);
  private readonly page = inject(DOCUMENT).documentElement;

  followDevice(): void {
    this.nativeAppService.appStateChange
      .pipe(
        startWith(AppActiveState.FOREGROUND),
        filter((state) => state === AppActiveState.FOREGROUND),
      )
      .subscribe(() => this.takeSize().catch(() => undefined));
  }

  /** Android's web view enlarges each text where it stands, and cuts it; the page makes room for what it enlarges. */
  private takeSize(): Promise<void> {
    return logFailure(this.backendExceptionLogService, async () => {
      const [{ value }] = await Promise.all([TextZoom.getPreferred(), TextZoom.set({ value: 1 })]);
      this.page.style.fontSize = `${100 * Math.min(value, LARGEST)}%`;
    });
  }
}
