import type { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';

/** Runs a call to the phone; its failure is logged and still reaches the caller. */
export async function logFailure<T>(log: BackendExceptionLogService, call: () => Promise<T>): Promise<T> {
  try {
    return await call();
  } catch (failure) {
    log.logNativeExceptionEntry(failure);
    throw failure;
  }
}
