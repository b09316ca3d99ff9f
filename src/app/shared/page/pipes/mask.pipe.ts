import { Pipe, PipeTransform } from '@angular/core';
import { maskText, type MaskOptions } from '@app/base/text';

/** Hides most of a text behind bullets. */
@Pipe({ name: 'mask' })
export class MaskPipe implements PipeTransform {
  transform(text: string | null | undefined, options?: MaskOptions): string {
    return maskText(text, options);
  }
}
