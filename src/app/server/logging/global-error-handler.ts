import { inject, Injectable, Injector, type ErrorHandler } from '@angular/core';
import { Store } from '@ngxs/store';
import { BuildConfig } from '@app/base/settings/build-config';
import { BackendLoggingLogExceptionEntry, type LoggingConfig } from './backend-logging.actions';

/** Takes every error that nobody handled, failed actions included, and has it logged as the error itself asks. */
@Injectable()
export class GlobalErrorHandler implements ErrorHandler {
  private readonly injector = inject(Injector);
  private store?: Store;

  handleError(error: unknown): void {
    if (!BuildConfig.production) {
      console.error(error);
    }
    // The store needs the error handler itself, so it can't be injected at once.
    this.store ??= this.injector.get(Store);
    const config = typeof error === 'object' && error !== null ? (error as Partial<LoggingConfig>) : {};
    if (config.enableFileLogging !== false) {
      // A failure of the logging itself would otherwise come back here for ever.
      this.store
        .dispatch(new BackendLoggingLogExceptionEntry(config.error ?? error, config.severity))
        .subscribe({ error: () => undefined });
    }
  }
}
