/** A language choice: an app culture such as "en-GB" or a server language such as "de". */
export interface Culture {
  code: string;
  /** May be empty. */
  name: string;
}

/** The server's texts in the language of the signed-in participant. */
export interface BootTranslations {
  languageCode: string;
  entries: Record<string, string>;
}

export class TranslateGetAvailableLanguages {
  static readonly type = '[Translate] Get Available Languages';
  constructor(public readonly isRefresh: boolean) {}
}

export class TranslateSetSelectedLanguage {
  static readonly type = '[Translate] Set Selected Language';
  constructor(public readonly language: Culture) {}
}

export class TranslateSetLanguageAndUseStaticTranslations {
  static readonly type = '[Translate] Set Language And Use static translations';
  constructor(public readonly language: Culture) {}
}

export class TranslateSetStaticTranslations {
  static readonly type = '[Translate] Set Static Translations';
  /** A language code. */
  constructor(public readonly payload: string) {}
}

export class TranslateFetchTranslations {
  static readonly type = '[Translate] Fetch Translations';
  constructor(public readonly language?: Culture | null) {}
}

export class TranslateSetLanguages {
  static readonly type = '[Translate] Set Languages';
  constructor(public readonly languages: Culture[]) {}
}

export class TranslateSetBootTranslations {
  static readonly type = '[Translate] Set Boot Translations';
  constructor(public readonly data: BootTranslations) {}
}
