export enum LoginMessageSeverity {
  INFORMATION = 'INFORMATION',
  WARNING = 'WARNING',
  ERROR = 'ERROR',
  CRITICAL = 'CRITICAL',
  SEVERE = 'SEVERE',
}

/** One message of the platform for the time before the login; its texts are translation keys. */
export interface LoginMessage {
  id?: string | number;
  revision?: string | number;
  /** The data centre that it concerns; missing means all. */
  dc?: string;
  validFrom?: Date;
  validTo?: Date;
  severity?: LoginMessageSeverity;
  header?: string;
  title?: string;
  text?: string;
  /** The values of the text's placeholders. */
  parameters?: unknown[];
}

/** The file that the platform publishes for an environment. */
export interface LoginMessagesFile {
  minTLMVersion?: string;
  entries: (LoginMessage | null)[];
  /** The text of each key, by culture. */
  translations?: Record<string, Record<string, string>>;
}

const critical = [LoginMessageSeverity.CRITICAL, LoginMessageSeverity.SEVERE];
const notifying = [LoginMessageSeverity.INFORMATION, LoginMessageSeverity.WARNING];

export const isCritical = ({ severity }: LoginMessage): boolean => !!severity && critical.includes(severity);
export const isNotification = ({ severity }: LoginMessage): boolean => !!severity && notifying.includes(severity);

export function concerns({ dc }: LoginMessage, dataCenter: string | null): boolean {
  return !dc || dc.toUpperCase() === dataCenter;
}

export function isValidAt({ validFrom, validTo }: LoginMessage, now: Date): boolean {
  return (!validFrom || validFrom <= now) && (!validTo || validTo > now);
}
