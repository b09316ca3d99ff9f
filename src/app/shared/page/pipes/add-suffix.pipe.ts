import { inject, Pipe, PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';

export type Suffix = string | number | readonly string[] | null | undefined;

/** Builds a translation key from a base key and a value; of a list of values, the longest key that has a text. */
@Pipe({ name: 'addSuffix' })
export class AddSuffixPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(key: string, suffix: Suffix, separator = '_'): string {
    if (suffix === null || suffix === undefined) {
      return key;
    }
    if (typeof suffix === 'string' || typeof suffix === 'number') {
      return key + separator + suffix;
    }

    const keys = suffix.map((_, index) => [key, ...suffix.slice(0, index + 1)].join(separator));
    if (!keys.length) {
      return key;
    }
    const texts = (this.translateService.instant(keys) ?? {}) as Record<string, string>;
    return keys.findLast((longer) => !!texts[longer] && texts[longer] !== longer) ?? key;
  }
}
