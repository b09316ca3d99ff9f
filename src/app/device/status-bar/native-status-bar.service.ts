import { inject, Injectable } from '@angular/core';
import { StatusBar, Style } from '@capacitor/status-bar';
import { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';
import { logFailure } from '../log-failure';
import { StatusBarService, StatusBarStyle } from './status-bar.service';

/** What an Android shell tells about the bars over the page, in pixels, when the platform doesn't make room for them. */
interface AndroidBars {
  getStatusBarHeightFromNative(): number;
  isSoftNavBarVisibleFromNative(): boolean;
  getSoftNavBarHeightFromNative(): number;
}

declare const window: { tlmNative?: AndroidBars };

@Injectable()
export class NativeStatusBarService extends StatusBarService {
  private readonly backendExceptionLogService = inject(BackendExceptionLogService);

  setStatusBarStyle(style: StatusBarStyle): Promise<void> {
    return logFailure(this.backendExceptionLogService, () => setStyle(style));
  }

  setUpAndroidStatusAndNavBar(): Promise<void> {
    return logFailure(this.backendExceptionLogService, async () => {
      await StatusBar.setOverlaysWebView({ overlay: true });
      const { tlmNative } = window;
      if (tlmNative) {
        const statusBarHeight = tlmNative.getStatusBarHeightFromNative();
        if (tlmNative.isSoftNavBarVisibleFromNative()) {
          setSafeArea('bottom', tlmNative.getSoftNavBarHeightFromNative());
        }
        setSafeArea('top', statusBarHeight);
      }
      await setStyle(StatusBarStyle.Light);
    });
  }
}

function setStyle(style: StatusBarStyle): Promise<void> {
  return StatusBar.setStyle({ style: style === StatusBarStyle.Dark ? Style.Dark : Style.Light });
}

function setSafeArea(side: 'top' | 'bottom', pixels: number): void {
  document.documentElement.style.setProperty(`--ion-safe-area-${side}`, `${pixels}px`);
}
