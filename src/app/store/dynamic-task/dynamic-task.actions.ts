import type { TriggerLinkRequest } from '@app/server/actions/symbolic-links.actions';

export class DynamicTaskGetDynamicTaskSteps {
  static readonly type = '[Dynamic-Task] Get Dynamic Task Steps';
  constructor(public readonly request: TriggerLinkRequest) {}
}
