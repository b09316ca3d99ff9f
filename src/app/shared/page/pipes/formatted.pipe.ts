import { Pipe, PipeTransform } from '@angular/core';
import { formatted, FormattedOptions } from '@app/base/formatting';

/** Shows a server value as text. Impure, because a change of the participant's formats shows at once. */
@Pipe({ name: 'formatted', pure: false })
export class FormattedPipe implements PipeTransform {
  transform(value: readonly unknown[], options?: FormattedOptions | null): string[];
  transform(value: unknown, options?: FormattedOptions | null): string;
  transform(value: unknown, options?: FormattedOptions | null): string | string[] {
    return formatted(value, options);
  }
}
