/*
 * Collects messages in memory while the app is not a production build. The four methods named
 * after levels all go through AddMessage, which drops blank messages and appends the data as text;
 * GetMessages hands out a sorted copy.
 */
import { Injectable } from '@angular/core';
import { BuildConfig } from '@app/base/settings/build-config';

export enum LogMessageType {
  INFO = 'INFO',
  ERROR = 'ERROR',
  WARNING = 'WARNING',
  DEBUG = 'DEBUG',
}

export interface LogMessage {
  type: LogMessageType;
  message: string;
  timestamp: Date;
}

const logMessages: LogMessage[] = [];

/** The developer log: every instance writes to and reads from the one list of this run. */
@Injectable({ providedIn: 'root' })
export class LogService {
  Info(message: string, data?: unknown): void {
    this.AddMessage(LogMessageType.INFO, message, data);
  }

  Warning(message: string, data?: unknown): void {
    this.AddMessage(LogMessageType.WARNING, message, data);
  }

  Error(message: string, data?: unknown): void {
    this.AddMessage(LogMessageType.ERROR, message, data);
  }

  Debug(message: string, data?: unknown): void {
    this.AddMessage(LogMessageType.DEBUG, message, data);
  }

  AddMessage(type: LogMessageType, message: string, data?: unknown): void {
    if (BuildConfig.production || !message?.trim()) {
      return;
    }
    // Only null and undefined count as no data, so 0 and false are written. 'Saved' with { id: 1 }
    // becomes 'Saved {"id":1}'.
    const dataText = data === undefined || data === null ? '' : ` ${asText(data)}`;
    logMessages.push({ type, message: message + dataText, timestamp: new Date() });
  }

  /** Newest first; entries of one millisecond keep their order. */
  GetMessages(): LogMessage[] {
    // Sorts a copy, so the shared list keeps the order of arrival.
    return [...logMessages].sort((one, other) => other.timestamp.getTime() - one.timestamp.getTime());
  }
}

function asText(data: unknown): string {
  // JSON.stringify throws on circular references and on BigInt values; a log call must not fail
  // because of its data.
  try {
    return JSON.stringify(data);
  } catch {
    return 'Error while parsing log data.';
  }
}
