/*
 * Declares the actions that take a flexible form from loading to closing, handled by
 * FlexFormsState. Some follow from others: an answer without a next step leads to the closing, its
 * data to the completion, and that possibly to the app review.
 */
import type { TriggerLinkRequest } from '@app/interaction/symbolic-links/symbolic-links.actions';
import type { DynamicFormData } from '@app/interaction/server-form';
import type { StepOutcome } from '../dynamic-task/server-step';

export class FlexFormsGetFlexFormsSteps {
  static readonly type = '[Flex Forms] Get Flex Forms Steps';
  constructor(public readonly request: TriggerLinkRequest) {}
}

/** Completes when the next step is shown or the form is closed. */
export class FlexFormsExecuteFlexFormsOutcome {
  static readonly type = '[Flex Forms] Execute Flex Forms Outcome';
  /**
   * stepName is the server's key of the step, not its address: it finds the stored entry and is
   * sent along as the key.
   */
  constructor(public readonly payload: { outcome: StepOutcome; stepName: string; data: DynamicFormData }) {}
}

export class FlexFormsCloseFlexFormsFlow {
  static readonly type = '[Flex Forms] Close Flex Forms Flow';
  constructor(
    public readonly stepName: string,
    /** What was sent last, where the server ended the form. */
    public readonly data?: DynamicFormData,
  ) {}
}

export class FlexFormsExecuteFlexFormsCompletion {
  static readonly type = '[Flex Forms] Execute Flex Forms Completion';
  constructor(public readonly data: DynamicFormData) {}
}

export class FlexFormsInitiateTheAppReview {
  static readonly type = '[Flex Forms] Initiate the app review';
}
