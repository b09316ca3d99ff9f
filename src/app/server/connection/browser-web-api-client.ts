import { inject, Injectable, InjectionToken } from '@angular/core';
import { defaultTimeout, WebApiClient } from '../web-api/web-api-client';
import type { Headers, TransportReport } from '../web-api/web-view-transport';
import { CertificatePinningMode } from './native-web-api-client';
import type { ServiceCallResult } from './service-call-result';
import type { ServiceRequest } from './service-request';

/** Milliseconds until a request counts as lost. */
const REQUEST_TIMEOUT = new InjectionToken<number>('requestTimeout');
const THROW_ON_CROSS_DOMAIN_REDIRECT = new InjectionToken<boolean>('throwOnCrossDomainRedirect');

/** The client of a plain browser for those who have it injected: it sends over the web view and has no plugin. */
@Injectable()
export class BrowserWebApiClient extends WebApiClient {
  certificatePinningMode = CertificatePinningMode.VERIFY;

  constructor() {
    super(
      inject(REQUEST_TIMEOUT, { optional: true }) ?? defaultTimeout,
      true,
      inject(THROW_ON_CROSS_DOMAIN_REDIRECT, { optional: true }) ?? false,
    );
  }

  async init(_origin: string): Promise<void> {
    throw new Error('Not implemented');
  }

  call(_request: ServiceRequest): ServiceCallResult {
    throw new Error('Not implemented');
  }

  override PostData(address: string, payload: unknown, headers: Headers, timeout: number, report: TransportReport) {
    this.certificatePinningMode = CertificatePinningMode.VERIFIED;
    return super.PostData(address, payload, headers, timeout, report);
  }
}
