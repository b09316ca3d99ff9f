import type { AuthStep } from '../flow/auth-step';

export class RecoverPasswordRecoverPassword {
  static readonly type = '[RecoverPassword] Recover Password';
  /** The step that sends it. */
  constructor(public readonly source: AuthStep) {}
}
