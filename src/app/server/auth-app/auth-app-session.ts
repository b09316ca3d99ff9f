import type { DispatchTarget } from '../actions/auth.actions';
import type { AuthAppStatus } from './auth-app-status';

export interface AuthAppPicture {
  /** In Base64. */
  content: string;
  mimeType: string;
  /** For those who do not see it. */
  alternative: string;
}

/** A login or a binding that waits for the authenticator app. */
export interface AuthAppSession {
  /** Changes in place while the session is followed. */
  status: AuthAppStatus;
  token?: string;
  sessionId?: string;
  qrCode?: AuthAppPicture;
  deepLink?: string;
  device?: DispatchTarget;
  availableDevices?: DispatchTarget[];
}
