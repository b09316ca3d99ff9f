import { registerPlugin } from '@capacitor/core';
import type { ConnectionMode } from '@app/base/settings/build-config';
import { BrowserConnection } from './browser-connection';
import type { ServiceRequest } from './service-request';

export interface ConnectionInitParameters {
  /** Scheme and host of the calls to come. */
  url: string;
  mode: ConnectionMode;
  skipRedirection: boolean;
}

export interface ConnectionAnswer {
  statusCode?: number;
  httpStatusCode?: number;
  data?: string | null;
  headers?: Record<string, string> | null;
  statusText?: string;
  cookies?: Record<string, string> | null;
}

export interface ConnectionFailure {
  data?: string | null;
  httpStatusCode?: number;
  message?: string;
  headers?: Record<string, string> | null;
}

/** What carries the app's requests: it checks certificates, keeps cookies and reports error statuses as failures. */
export interface ConnectionPlugin {
  init(parameters: ConnectionInitParameters): Promise<void>;
  /** Rejects with a `ConnectionFailure`. */
  call(request: ServiceRequest): Promise<ConnectionAnswer>;
}

const plugin = registerPlugin<ConnectionPlugin>('Connection', { web: () => new BrowserConnection() });

/** The bridge to the plugin: exactly one of success and failure is called. */
export const Connection = {
  init(success: () => void, failure: (record: ConnectionFailure) => void, parameters: ConnectionInitParameters): void {
    plugin.init(parameters).then(success, (error) => failure(toFailure(error)));
  },

  /** Gives the canceller: it fails the call at once and drops the late answer. */
  call(
    success: (answer: ConnectionAnswer) => void,
    failure: (record: ConnectionFailure) => void,
    request: ServiceRequest,
  ): () => void {
    let finished = false;
    const finish = (deliver: () => void) => {
      if (!finished) {
        finished = true;
        deliver();
      }
    };
    plugin.call(request).then(
      (answer) => finish(() => success(answer)),
      (error) => finish(() => failure(toFailure(error))),
    );
    return () => finish(() => failure({ httpStatusCode: 0, message: 'abort' }));
  },
};

/** The native bridge rejects with an error of its own that carries the plugin's record in `data`. */
function toFailure(error: ConnectionFailure & { data?: unknown }): ConnectionFailure {
  const record = error.data as unknown;
  return typeof record === 'object' && record !== null ? { message: error.message, ...record } : error;
}
