import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ExceptionAlertService } from './exception-alert.service';
import { ExceptionFacade } from './exception.facade';

/** Shows nothing itself: it has the latest global failures turned into alerts for as long as the root page lives. */
@Component({ selector: 'tlm-exception-alert', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
export class ExceptionAlertComponent {
  constructor() {
    const exceptionFacade = inject(ExceptionFacade);
    const exceptionAlertService = inject(ExceptionAlertService);
    exceptionFacade.appException$.pipe(takeUntilDestroyed()).subscribe((message) => {
      if (message) {
        exceptionAlertService.handleAppExceptions(message);
      }
    });
    exceptionFacade.globalExceptions$.pipe(takeUntilDestroyed()).subscribe(([exception]) => {
      if (exception) {
        exceptionAlertService.handleServerExceptions(exception);
      }
    });
  }
}
