import { ToShortDateString, ToShortTimeString } from '@app/base/formatting/dates';
import { settings } from '@app/base/settings/settings';
import { Format } from '@app/base/text';
import { cultureAliases, Translator } from '@app/base/translations';
import { WebApiClient } from '../web-api/web-api-client';
import { dataCenterOfPage, GetDataCenterFromUrl } from './data-center-of-address';
import { GetEnvironmentFromUrl, TalvorPlusDataCenter, type TalvorPlusEnvironment } from './environment-of-address';
import { Outcome } from './outcome';

export enum MessageAtLoginSeverity {
  CRITICAL = 'CRITICAL',
  ERROR = 'ERROR',
  WARNING = 'WARNING',
  INFORMATION = 'INFORMATION',
}

export interface MessageAtLogin {
  title: string;
  text: string;
  header: string;
  severity: MessageAtLoginSeverity;
}

interface FileEntry {
  dc?: string;
  validFrom?: Date;
  validTo?: Date;
  severity?: string;
  header?: string;
  title?: string;
  text?: string;
  parameters?: unknown[];
}

interface MessagesFile {
  entries?: FileEntry[];
  translations?: Record<string, Record<string, string>>;
}

type TextResolver = (key: string) => string | null | undefined;

/** The most severe first. */
const severities = Object.values(MessageAtLoginSeverity);

/** The messages that concern whoever logs in now, the most severe first; a critical one stands alone. */
export function GetMessages(
  environment: TalvorPlusEnvironment = GetEnvironmentFromUrl(),
  dataCenter?: TalvorPlusDataCenter,
  client = new WebApiClient(),
  resolveText: TextResolver = () => undefined,
): Outcome<MessageAtLogin[]> {
  const outcome = new Outcome<MessageAtLogin[]>();
  const fetchFor = (center: TalvorPlusDataCenter) => {
    const call = client.Get(`${folderOf(environment)}/messages.json`, (file, error) =>
      error ? outcome.fail(error) : outcome.succeed(messagesFor(center, (file ?? {}) as MessagesFile, resolveText)),
    );
    outcome.cancel = () => call.Cancel();
  };
  if (dataCenter) {
    fetchFor(dataCenter);
  } else {
    const search = GetDataCenterFromUrl()
      .then(fetchFor)
      .catch((failure) => outcome.fail(failure));
    outcome.cancel = () => search.cancel();
  }
  return outcome;
}

/** The page of the content host that shows the messages to other web pages. */
export function GetExternalMessageRenderPage(
  environment: TalvorPlusEnvironment = GetEnvironmentFromUrl(),
  dataCenter: TalvorPlusDataCenter = dataCenterOfPage() ?? TalvorPlusDataCenter.EMEA,
): string {
  return `${folderOf(environment)}/messages.html?dc=${dataCenter}&origin=${encodeURIComponent(location.host)}`;
}

function folderOf(environment: TalvorPlusEnvironment): string {
  return `${settings.contentHost}/calendar-prod/${environment.toLowerCase()}`;
}

function messagesFor(dataCenter: string, file: MessagesFile, resolveText: TextResolver): MessageAtLogin[] {
  const now = new Date();
  const messages = (file.entries ?? [])
    .filter(({ severity, validFrom, validTo, dc }) => {
      const isValid = (!validFrom || validFrom <= now) && (!validTo || validTo >= now);
      return severity && isValid && (!dc?.trim() || dc.toLowerCase() === dataCenter.toLowerCase());
    })
    .map((entry) => ({ entry, rank: rankOf(entry.severity) }))
    .sort((one, other) => one.rank - other.rank);
  const shown = messages[0]?.rank === 0 ? messages.slice(0, 1) : messages;
  return shown.map(({ entry, rank }) => {
    const textOf = (key = '') => {
      const text = resolveText(key) || Translator.Dictionary[key] || textInFile(file, key);
      return Format(text, ...(entry.parameters ?? []).map(parameterText));
    };
    return {
      title: textOf(entry.title),
      text: textOf(entry.text),
      header: textOf(entry.header),
      severity: severities[rank] ?? MessageAtLoginSeverity.INFORMATION,
    };
  });
}

function rankOf(severity?: string): number {
  const name = severity === 'SEVERE' ? MessageAtLoginSeverity.CRITICAL : severity;
  const rank = severities.findIndex((known) => known === name);
  return rank < 0 ? severities.length : rank;
}

function textInFile(file: MessagesFile, key: string): string {
  const texts = file.translations?.[key] ?? {};
  const language = (culture: string) => culture.split('-')[0].toLowerCase();
  for (const wanted of pageCultures()) {
    const related = Object.keys(texts).find((culture) => language(culture) === language(wanted));
    const text = texts[wanted] ?? (related && texts[related]);
    if (text) {
      return text;
    }
  }
  return '';
}

function pageCultures(): string[] {
  const page = document.querySelector('[lang]')?.getAttribute('lang') || navigator.language;
  return [page, ...navigator.languages, 'en-GB'].map((culture) => cultureAliases[culture] ?? culture);
}

function parameterText(value: unknown): string {
  if (!(value instanceof Date)) {
    return String(value ?? '');
  }
  const form = { weekday: 'long', day: 'numeric', month: 'long', hour: '2-digit', minute: '2-digit' } as const;
  try {
    return value.toLocaleString([...pageCultures(), 'en-US'], form);
  } catch {
    return `${ToShortDateString(value)} ${ToShortTimeString(value)}`;
  }
}
