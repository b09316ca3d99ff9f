import { inject, Injectable, signal } from '@angular/core';
import type { ResolveFn } from '@angular/router';
import { Store } from '@ngxs/store';
import { type BootTranslations, TranslateSetBootTranslations } from '@app/server/language/translate.actions';

/** Speaks the languages of the stand-in server: most texts of the kit are the server's, and the gallery has no login. */
@Injectable({ providedIn: 'root' })
export class GalleryLanguage {
  private readonly store = inject(Store);
  readonly code = signal('en');

  async speak(code: string): Promise<void> {
    try {
      const answer = await fetch(`/control/texts/${code}`);
      const texts = (await answer.json()) as BootTranslations;
      if (answer.ok) {
        this.store.dispatch(new TranslateSetBootTranslations(texts));
        this.code.set(code);
      }
    } catch {
      // Another server has no texts to give; keys stand in their places.
    }
  }
}

/** Runs before a page of the gallery is drawn; "?language=de" shows it in German. */
export const speakGalleryLanguage: ResolveFn<void> = ({ queryParamMap }) =>
  inject(GalleryLanguage).speak(queryParamMap.get('language') ?? 'en');
