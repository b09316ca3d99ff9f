import { defaultGlobalizationInfo, Globalization, GlobalizationInfo } from '../formatting';
import { hostOfFrame, shareAnswer, TranslatorHost } from './translator-host';

export type MyGlobalizationInfo = GlobalizationInfo;
export type Texts = Record<string, string>;

export interface TranslationRequest {
  deliverCachedEntries: true;
  keys: string[];
}

export interface TranslationAnswer {
  entries: Texts;
  globalizationInfo?: Partial<GlobalizationInfo> | null;
  translationAreas?: string[] | null;
}

/** Fetches translations; it answers once, with an answer or with an error. */
export type ServiceInvoker = (
  request: TranslationRequest,
  reply: (answer: TranslationAnswer | null, error?: unknown) => void,
) => void;

type TextsCallback = (texts: Texts) => void;

let openBatch: { keys: Set<string>; callbacks: Set<TextsCallback> } | null = null;
let host: TranslatorHost | null = null;

/** The texts fetched from a translation service that a host plugs in. Without one the dictionary stays empty. */
export const Translator = {
  /** Every text fetched so far; what is no key stands here with an empty text. */
  Dictionary: newTexts(),
  KeyPrefix: 'tlp.',
  /** The areas whose keys are asked for with the prefix. */
  TranslationAreas: [] as string[],
  GlobalizationInfo: defaultGlobalizationInfo() as MyGlobalizationInfo,
  ServiceInvoker: null as ServiceInvoker | null,

  /** Gives the texts of the keys. A delay in milliseconds collects the calls made meanwhile into one request. */
  Translate(keys: readonly string[], callback: TextsCallback, delay?: number): void {
    Translator.InitializeFromParent();
    const texts = keys.filter((key) => typeof key === 'string');
    const known = newTexts();
    for (const key of texts) {
      if (key in Translator.Dictionary) {
        known[key] = Translator.Dictionary[key];
      }
    }
    const missing = texts.filter((key) => isKey(key) && !(key in known));
    for (const text of texts) {
      if (!isKey(text)) {
        Translator.Dictionary[text] = '';
      }
    }
    if (!missing.length) {
      callback(known);
    } else if (delay && delay > 0) {
      joinBatch(texts, callback, delay);
    } else {
      Translator.GetTranslation(missing, Translator.TranslationAreas, (answer) => {
        keepAnswer(answer);
        callback(Object.assign(answer.entries, known));
      });
    }
  },

  /** Asks the service for the keys, whatever the dictionary holds. */
  GetTranslation(
    keys: readonly string[],
    areas: readonly string[] | null | undefined,
    callback: (answer: TranslationAnswer) => void,
  ): void {
    const request: TranslationRequest = {
      deliverCachedEntries: true,
      keys: [...new Set(keys)].map((key) => withPrefix(key, areas)),
    };
    if (!Translator.ServiceInvoker) {
      throw new Error(
        'Cannot translate keys since the ServiceInvoker function was not specified in the Translator module.',
      );
    }
    if (!keys.some((key) => key?.trim() && key.indexOf('.') > 0)) {
      const entries = textsFrom(keys.filter((key) => key).map((key) => [key, key]));
      setTimeout(() => callback({ entries, globalizationInfo: Globalization.GlobalizationInfo }), 0);
      return;
    }
    Translator.ServiceInvoker(request, (answer, error) => {
      if (!answer || (error !== null && error !== undefined)) {
        const entries = textsFrom(request.keys.map((key) => [withoutPrefix(key), key.slice(key.lastIndexOf('.') + 1)]));
        callback({ entries, globalizationInfo: Globalization.GlobalizationInfo });
        return;
      }
      const entries = textsFrom(
        Object.entries(answer.entries).map(([key, text]) => [withoutPrefix(key), withoutPrefix(text)]),
      );
      const result = { ...answer, entries };
      const rightToLeft = answer.globalizationInfo?.rightToLeft;
      if (rightToLeft !== undefined) {
        Translator.GlobalizationInfo.rightToLeft = rightToLeft;
      }
      if (host) {
        shareAnswer(host, result, withoutPrefix);
      }
      callback(result);
    });
  },

  Clear(): void {
    Translator.Dictionary = newTexts();
    Translator.GlobalizationInfo = defaultGlobalizationInfo();
    Translator.TranslationAreas = [];
    host?.Translator.Clear?.();
  },

  /** Takes over what the page around this one has fetched, when there is such a page. */
  InitializeFromParent(): void {
    if (Object.keys(Translator.Dictionary).length) {
      return;
    }
    host = hostOfFrame();
    if (!host) {
      return;
    }
    Object.assign(Translator.Dictionary, host.Translator.Dictionary);
    const info = host.Globalization?.GlobalizationInfo;
    Globalization.GlobalizationInfo = { ...Globalization.GlobalizationInfo, ...info };
    Object.assign(Translator.GlobalizationInfo, info);
    Translator.TranslationAreas = host.Translator.TranslationAreas ?? [];
  },
};

function newTexts(): Texts {
  return Object.create(null) as Texts;
}

function textsFrom(entries: [key: string, text: string][]): Texts {
  return Object.assign(newTexts(), Object.fromEntries(entries));
}

function isKey(text: string): boolean {
  return !text.includes(' ') && text.split('.').length >= 3;
}

function withPrefix(key: string, areas: readonly string[] | null | undefined): string {
  return !areas?.length || areas.includes(key.split('.')[0]) ? Translator.KeyPrefix + key : key;
}

function withoutPrefix(text: string): string {
  const prefix = Translator.KeyPrefix;
  return prefix && text.startsWith(prefix) ? text.slice(prefix.length) : text;
}

function joinBatch(keys: string[], callback: TextsCallback, delay: number): void {
  if (!openBatch) {
    const batch = { keys: new Set<string>(), callbacks: new Set<TextsCallback>() };
    openBatch = batch;
    setTimeout(() => {
      openBatch = null;
      Translator.Translate([...batch.keys], (texts) => batch.callbacks.forEach((waiting) => waiting(texts)));
    }, delay);
  }
  keys.forEach((key) => openBatch?.keys.add(key));
  openBatch.callbacks.add(callback);
}

function keepAnswer({ entries, globalizationInfo, translationAreas }: TranslationAnswer): void {
  Object.assign(Translator.Dictionary, entries);
  Translator.TranslationAreas = translationAreas ?? Translator.TranslationAreas;
  const info = { ...Globalization.GlobalizationInfo, ...globalizationInfo };
  Globalization.GlobalizationInfo = { ...info, shortDatePattern: info.shortDatePattern.replaceAll("'", '') };
}
