import type { ServiceResponse } from './service-response';

/** The outcome of one plugin call and the way to stop waiting for it. */
export class ServiceCallResult {
  constructor(
    readonly result: Promise<ServiceResponse>,
    public cancel: () => void = () => undefined,
  ) {
    if (!result) {
      throw new Error('Result promise can not be null');
    }
  }
}
