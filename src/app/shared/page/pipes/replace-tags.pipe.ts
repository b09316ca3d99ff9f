import { Pipe, PipeTransform } from '@angular/core';

export interface ReplaceTagsOptions {
  /** Pattern of the names of the tags; without it, every tag. */
  tag?: string;
  /** The tag to put in place; without it, the tags go and their content stays. */
  byTag?: string;
  addClasses?: string;
}

/** Removes or replaces the tags of a server text. */
@Pipe({ name: 'replaceTags' })
export class ReplaceTagsPipe implements PipeTransform {
  transform(html: string | null | undefined, { tag = '\\w+', byTag, addClasses }: ReplaceTagsOptions = {}): string {
    const opening = byTag ? `<${byTag}${addClasses ? ` class="${addClasses}"` : ''}>` : '';
    const closing = byTag ? `</${byTag}>` : '';
    return (html ?? '')
      .replace(new RegExp(`<(?:${tag})(?:[^>\\n\\r]*)>`, 'g'), () => opening)
      .replace(new RegExp(`</(?:${tag})[^>\\n\\r]*>`, 'g'), () => closing);
  }
}
