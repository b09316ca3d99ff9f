import { Injectable } from '@angular/core';
import { TranslateStore } from '@ngx-translate/core';

/**
 * The texts of each language in a flat table. Everything that is shown is looked up in them, names from outside too, and a
 * plain table answers one that is exactly "valueOf" with a function.
 */
@Injectable()
export class TextTables extends TranslateStore {
  override getTranslationValue(language: string, key: string) {
    const texts = this.getTranslations(language);
    return texts && Object.hasOwn(texts, key) ? texts[key] : undefined;
  }
}
