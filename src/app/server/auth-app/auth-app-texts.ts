import { StaticTranslations, Translator } from '@app/base/translations';
import { createServerError, type ServerError } from '../web-api/server-exception';

/** A page of the platform that has fetched no texts takes those that come with the client, in its own language. */
export function InitializeStaticTranslations(): void {
  if (Object.keys(Translator.Dictionary).length > 0) {
    return;
  }
  const culture = document.querySelector('[lang]')?.getAttribute('lang') || 'en-GB';
  for (const key of StaticTranslations.Keys) {
    Translator.Dictionary[key] = StaticTranslations.GetTranslation(key, culture) ?? '';
  }
}

export function textOf(key: string): string | undefined {
  return Translator.Dictionary[key] || undefined;
}

export function abortError(): ServerError {
  return createServerError({ Message: textOf('global.error.Abort') ?? 'abort', IsAbort: true });
}

/** The binding was answered, but by something else than the service. */
export function missingTokenError(answer: unknown): ServerError {
  return typeof answer === 'string'
    ? createServerError({ Message: textOf('global.error.SecurityProxy') ?? 'Security proxy error.', IsBadFormat: true })
    : createServerError({ Message: textOf('global.error.ApplicationError') ?? 'Application error.' });
}
