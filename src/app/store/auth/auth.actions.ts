/*
 * Names the login's commands as action classes, each with a fixed type text and its constructor
 * arguments as payload. AuthState handles them, and several set off others: sending a user id
 * first sets the account and then opens a session, which may go on to verify the user.
 */
import type { Culture } from '@app/server/language/translate.actions';

export enum AuthSubFlow {
  FIRST_TIME_LOGIN = 'first-time-login',
  LOGIN = 'login',
  FORGOT_PASSWORD = 'forgot-password',
}

export class AuthSetAuthSubFlow {
  static readonly type = '[Auth] Set Auth Sub Flow';
  constructor(public readonly subFlow: AuthSubFlow) {}
}

export class AuthSetUserIdAndEnvironment {
  static readonly type = '[Auth] Set User Id And Environment';
  /**
   * Without a userId the handler takes the name typed in the user form. With updateNevisStatus
   * false the status stays as it is.
   */
  constructor(
    public readonly userId?: string | null,
    public readonly returningUser = false,
    public readonly language?: Culture | null,
    public readonly updateNevisStatus = true,
  ) {}
}

export class AuthSendUserId {
  static readonly type = '[Auth] Send User Id';
}

export class AuthEstablishNewSession {
  static readonly type = '[Auth] Establish New Session';
  constructor(public readonly skipValidation = false) {}
}

export class AuthVerifyUser {
  static readonly type = '[Auth] Verify User';
}

export class AuthTriggerForgotPassword {
  static readonly type = '[Auth] Trigger Forgot Password';
}

export class AuthDoLogin {
  static readonly type = '[Auth] Do Login';
  constructor(
    public readonly ignoreCertificateCheck = false,
    public readonly isFromChangePassword = false,
  ) {}
}

export class AuthDoNevisLogout {
  static readonly type = '[Auth] Do Nevis Logout';
}

export class AuthRestartLogin {
  static readonly type = '[Auth] Restart Login';
}

export class AuthSetFPCForBiometric {
  static readonly type = '[Auth] Set FPC for Biometric';
  constructor(public readonly payload?: string | null) {}
}
