import { computed, DOCUMENT, effect, inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { isReadFromRight } from '@app/server/language/cultures';
import { TranslateState } from '@app/server/language/translate.state';

/** Tells the web view in which language the pages are, for readers and hyphens, and from which side they are read. */
@Injectable({ providedIn: 'root' })
export class DocumentLanguage {
  private readonly root = inject(DOCUMENT).documentElement;
  private readonly store = inject(Store);

  constructor() {
    const language = this.store.selectSignal(TranslateState.getLanguage);
    // The formats have a direction too, but that one is only about where an amount has its currency.
    const direction = computed(() => (isReadFromRight(language().code) ? 'rtl' : 'ltr'));
    effect(() => {
      this.root.lang = language().code;
    });
    effect(() => {
      this.root.dir = direction();
    });
  }
}
