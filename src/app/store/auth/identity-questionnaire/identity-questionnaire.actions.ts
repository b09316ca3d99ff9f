import type { DynamicFormData } from '@app/interaction/server-form/dynamic-form';

export class IdentityQuestionnaireVerifyIdentityQuestionnaire {
  static readonly type = '[IdentityQuestionnaire] Verify Identity Questionnaire';
  constructor(
    /** Without it the answer given before is sent again. */
    public readonly data: DynamicFormData | null,
    public readonly sendNewPassword: boolean,
  ) {}
}
