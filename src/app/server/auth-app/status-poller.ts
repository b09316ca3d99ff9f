/*
 * Polls the state of one session until a status from endsWith, a final failure or a cancel. The
 * next question is timed only after an answer has been taken, so two never overlap. Each answer
 * runs through take, which counts failures and plans the next question, and read, which reports
 * changes.
 */
import type { ServerError } from '../web-api/server-exception';
import type { ClientCall } from '../web-api/web-api-client';
import { AuthAppStatus, UnpackStatus, type AuthAppStatusAnswer } from './auth-app-status';

/** Milliseconds between two questions. */
export const statusPollingFrequency = 1000;
/** So many questions after which a participant who has done nothing yet may need help. */
export const timeoutWarning = 60;

const mostNetworkFailures = 3;

export type StatusCallback = (answer: unknown, error?: ServerError) => void;

export interface PollerSettings {
  ask: (callback: StatusCallback) => ClientCall;
  endsWith: readonly AuthAppStatus[];
  report: (status: AuthAppStatus) => void;
  fail: (error: ServerError) => void;
  /** The question that a cancel stops still fails. */
  failsWhenCancelled?: boolean;
}

/** Asks again and again how a session stands, one question after the other, and reports what is new. */
export class StatusPoller {
  isCancelled = false;
  /** The question on its way. */
  call: ClientCall | null = null;

  private networkFailures = 0;
  private polls = 0;
  private hasWarned = false;
  /**
   * Null differs from the undefined of an answer without a status, so even that is reported the
   * first time.
   */
  private lastText: string | null | undefined = null;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private readonly settings: PollerSettings) {}

  start(): void {
    this.call = this.settings.ask((answer, error) => {
      this.call = null;
      if (!this.isCancelled) {
        this.take(answer as AuthAppStatusAnswer | undefined, error);
      } else if (error && this.settings.failsWhenCancelled) {
        this.settings.fail(error);
      }
    });
  }

  startLater(time: number): void {
    this.timer = setTimeout(() => this.start(), time);
  }

  cancel(): void {
    this.isCancelled = true;
    clearTimeout(this.timer);
  }

  private take(answer: AuthAppStatusAnswer | undefined, error?: ServerError): void {
    // Only failures in a row add up: any other answer sets the count to zero, and the third one
    // running is final.
    this.networkFailures = error?.IsNetwork ? this.networkFailures + 1 : 0;
    if (error && (!error.IsNetwork || this.networkFailures >= mostNetworkFailures)) {
      this.settings.fail(error);
      return;
    }
    this.polls++;
    const status = error ? null : this.read(answer);
    const isOver = status !== null && this.settings.endsWith.includes(status);
    // The report may have led its listener to cancel, so this is checked again before another
    // timer is set.
    if (!this.isCancelled && !isOver) {
      this.startLater(statusPollingFrequency);
    }
  }

  private read(answer: AuthAppStatusAnswer | undefined): AuthAppStatus {
    const { status: text, tokenInformation, clientErrorCode, uafStatusCode } = answer ?? {};
    const status = UnpackStatus(text, tokenInformation?.tokenResult, clientErrorCode, uafStatusCode);
    // Compares the server's text, not the status, so "tokenCreated" followed by "dispatched"
    // reports DISPATCHED twice.
    if (text !== this.lastText) {
      this.lastText = text;
      this.settings.report(status);
    } else if (status === AuthAppStatus.DISPATCHED && this.polls >= timeoutWarning && !this.hasWarned) {
      this.hasWarned = true;
      this.settings.report(AuthAppStatus.DISPATCHED_TIMEOUT_APPROACHING);
    }
    return status;
  }
}
