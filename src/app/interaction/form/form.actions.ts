/** Asks the fields of a form, or of every form on screen, to show their state although nobody worked on them. */
export class FormUpdateFormValidation {
  static readonly type = '[Form] Update Form Validation';
  constructor(public readonly path?: string | null) {}
}

export class FormCancelInputAlerts {
  static readonly type = '[Form] Cancel Input Alerts';
  constructor(public readonly cancelAlert = true) {}
}
