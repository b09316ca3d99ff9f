/** Steps are named here as in their addresses. */
export class FlowSetDynamicTasksFlowContext {
  static readonly type = '[Flow] Set Dynamic Tasks Flow Context';
}

export class FlowSetDynamicTasksCurrentStep {
  static readonly type = '[Flow] Set Dynamic Tasks Current Step';
  constructor(public readonly payload: { path: string; currentStepIndex?: number; fromBack?: boolean }) {}
}

export class FlowDynamicTasksNextStep {
  static readonly type = '[Flow] Dynamic Tasks Next Step';
  constructor(public readonly payload: { step?: string } = {}) {}
}

export class FlowDynamicTasksBack {
  static readonly type = '[Flow] Dynamic Tasks Back';
}

/** A task may have changed holdings and other tasks. */
export class FlowDynamicFlowCompleted {
  static readonly type = '[Flow] Dynamic flow completed';
}
