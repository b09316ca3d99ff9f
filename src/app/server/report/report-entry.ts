import { ToBase64 } from '@app/base/text';
import { toJsonText } from '../web-api/json-text';

export enum ReportDomain {
  USER = 'USER',
  PROGRAM = 'PROGRAM',
}

export enum ReportSubDomain {
  DEVICE = 'DEVICE',
  SESSION = 'SESSION',
  SERVICE_CALL_BASE_URL = 'SERVICE-CALL-BASE-URL',
  SERVICE_CALL_SUCCESS = 'SERVICE-CALL-SUCCESS',
  SERVICE_CALL_ERROR = 'SERVICE-CALL-ERROR',
  CLIENT_SIDE_EXCEPTION = 'CLIENT-SIDE-EXCEPTION',
  PAGES = 'PAGES',
  CLICK = 'CLICK',
  NATIVE_EXCEPTION = 'NATIVE-EXCEPTION',
  NATIVE_SUCCESS = 'NATIVE-SUCCESS',
}

export interface ReportMeasure {
  eventDate: Date;
  info?: unknown;
  /** Milliseconds a server call took; 0 for everything else. */
  dt: number;
}

export interface ReportEntry {
  domain: ReportDomain;
  subDomain: ReportSubDomain;
  action: string;
  /** Exactly one. */
  measures: ReportMeasure[];
}

/** The entry in the form in which it is uploaded. */
export function toUploadedEntry(entry: ReportEntry): ReportEntry {
  return {
    ...entry,
    measures: entry.measures.map((measure) => ({ ...measure, info: encodeReportInfo(measure.info) })),
  };
}

export function encodeReportInfo(info: unknown): string | undefined {
  if (info === null || info === undefined) {
    return undefined;
  }
  if (typeof info !== 'object') {
    return ToBase64(String(info)) ?? '';
  }
  return Object.keys(info).length ? (ToBase64(toJsonText(info)) ?? '') : '';
}
