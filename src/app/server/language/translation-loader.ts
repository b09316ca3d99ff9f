import { inject, Injectable } from '@angular/core';
import { TranslateLoader, TranslationObject } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import { defer, Observable, of } from 'rxjs';
import { TranslateSetStaticTranslations } from './translate.actions';
import { builtInTexts } from './built-in-texts';

/** Gives a language its built-in texts in the turn in which it is first used, so that look-ups find them at once. */
@Injectable()
export class TranslationLoader extends TranslateLoader {
  private readonly store = inject(Store);

  override getTranslation(languageCode: string): Observable<TranslationObject> {
    this.store.dispatch(new TranslateSetStaticTranslations(languageCode));
    return defer(() => of(builtInTexts(languageCode)));
  }
}
