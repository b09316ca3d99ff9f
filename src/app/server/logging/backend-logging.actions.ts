/** How serious a log is; the text is what the logger's submit address takes as level. */
export enum LogSeverity {
  DEBUG = 'DEBUG',
  INFO = 'INFO',
  ERROR = 'ERROR',
  WARNING = 'WARNING',
}

/** A failure together with how it is to be logged, if at all. */
export interface LoggingConfig {
  error: unknown;
  severity?: LogSeverity;
  enableFileLogging?: boolean;
}

export class BackendLoggingLogExceptionEntry {
  static readonly type = '[BackendLogging] Log Exception Entry';
  constructor(
    public readonly payload: unknown,
    public readonly severity?: LogSeverity,
    public readonly information?: unknown,
  ) {}
}

export class BackendLoggingLogNativeExceptionEntry {
  static readonly type = '[BackendLogging] Log Native Exception Entry';
  constructor(public readonly loggingConfig: LoggingConfig) {}
}

export class LoggerExceptionLogExceptionEntryToLoggerException {
  static readonly type = '[LoggerException] Log Exception Entry To Logger Exception';
  constructor(public readonly payload: unknown) {}
}

export class FileProxyLogExceptionEntryToFileProxy {
  static readonly type = '[FileProxy] Log Exception Entry To File Proxy';
  constructor(
    public readonly payload: unknown,
    public readonly severity?: LogSeverity,
    public readonly information?: unknown,
  ) {}
}
