import { Injectable } from '@angular/core';
import { InterpolateFunction, InterpolationParameters, TranslateParser } from '@ngx-translate/core';
import { ToString } from '../formatting';

/**
 * Turns a stored text into the shown one: "{0}" takes the first of the arguments given as `args`, and what follows an
 * "<info>" or "<help>" marker is left to the pages that explain it.
 */
@Injectable()
export class TranslationParser extends TranslateParser {
  override interpolate(
    expression: InterpolateFunction | string,
    parameters?: InterpolationParameters,
  ): string | undefined {
    const stored: unknown = typeof expression === 'function' ? expression() : expression;
    if (typeof stored !== 'string') {
      return undefined;
    }
    const text = this.parseExpression(stored);
    const values: unknown = parameters?.['args'];
    if (!Array.isArray(values)) {
      return text;
    }
    return text.replace(/\{([0-9]+)\}/g, (placeholder, index) => {
      const value: unknown = values[Number(index)];
      return value === null || value === undefined ? placeholder : ToString(value);
    });
  }

  parseExpression(text: string): string {
    const marker = ['<help>', '<info>'].find((candidate) => text.includes(candidate));
    return marker ? text.slice(0, text.indexOf(marker)).trim() : text;
  }
}
