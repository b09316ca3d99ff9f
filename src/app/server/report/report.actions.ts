export enum ReportAction {
  INFO = 'INFO',
  ERROR = 'ERROR',
  HREF = 'HREF',
  FORWARD = 'FORWARD',
  BACK = 'BACK',
  ROOT = 'ROOT',
  MODAL_OPEN = 'MODAL-OPEN',
  MODAL_CLOSE = 'MODAL-CLOSE',
  INT_PUSH = 'INT_PUSH',
  EXT_PUSH = 'EXT_PUSH',
}

/** One finished server call as the usage report takes it. */
export interface ApiCallReport {
  /** Controller and action joined by "/". */
  action: string;
  /** Whole milliseconds from the call to its answer. */
  dt: number;
  info?: unknown;
  success: boolean;
}

export class ReportStartReportCycle {
  static readonly type = '[Report] Start Report Cycle';
  /** Both in milliseconds: the wait before the first upload, then between uploads. */
  constructor(public readonly payload: { period: number; scheduler: number }) {}
}

export class ReportFlushReportEntry {
  static readonly type = '[Report] Flush Report Entry';
}

export class ReportPrepareAPIReportEntry {
  static readonly type = '[Report] Prepare API Report Entry';
  constructor(public readonly payload: ApiCallReport) {}
}

export class ReportPrepareAPIBaseUrlReportEntry {
  static readonly type = '[Report] Prepare API Base Url Report Entry';
  constructor(public readonly url: string) {}
}

export class ReportPrepareDeviceEntry {
  static readonly type = '[Report] Prepare Device Entry';
}

export class ReportPrepareAppExceptionEntry {
  static readonly type = '[Report] Prepare App Exception Entry';
  constructor(public readonly payload: unknown) {}
}

export class ReportPrepareLinkRequestEntry {
  static readonly type = '[Report] Prepare Link Request Entry';
  constructor(public readonly url: string) {}
}

export class ReportPrepareModalPageEntry {
  static readonly type = '[Report] Prepare Modal Page Entry';
  constructor(
    public readonly payload: { id: string },
    public readonly actionType: ReportAction,
  ) {}
}

export class ReportPrepareChildPageEntry {
  static readonly type = '[Report] Prepare Child Page Entry';
  constructor(
    public readonly direction: string,
    public readonly url: string,
  ) {}
}

export class ReportPrepareSessionEntry {
  static readonly type = '[Report] Prepare Session Entry';
  constructor(public readonly operation: 'start' | 'end') {}
}

export class ReportPrepareAppNativeSuccessEntry {
  static readonly type = '[Report] Prepare App Native Success Entry';
  constructor(public readonly payload: { action: ReportAction; info?: unknown }) {}
}

export class ReportPrepareAppNativeEntry {
  static readonly type = '[Report] Prepare App Native Entry';
  constructor(
    public readonly payload: unknown,
    public readonly actionType: ReportAction.INFO | ReportAction.ERROR,
  ) {}
}
