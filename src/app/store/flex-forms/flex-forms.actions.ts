import type { TriggerLinkRequest } from '@app/server/actions/symbolic-links.actions';

export class FlexFormsGetFlexFormsSteps {
  static readonly type = '[Flex Forms] Get Flex Forms Steps';
  constructor(public readonly request: TriggerLinkRequest) {}
}
