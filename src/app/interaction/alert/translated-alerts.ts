import { inject, Injectable } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import { merge } from 'rxjs';
import { isSanitizerLoaded, sanitizeHtmlString } from '@app/base/helpers';
import type { AlertConfig } from '@app/server/actions/alert.actions';

/** Turns an alert as its owner described it into one with the texts that are shown. */
@Injectable({ providedIn: 'root' })
export class TranslatedAlerts {
  private readonly translateService = inject(TranslateService);

  /** Texts of a language may arrive after it was chosen, and their markup is shown once it can be cleaned. */
  readonly textsChange$ = merge(
    this.translateService.onLangChange,
    this.translateService.onTranslationChange,
    toObservable(isSanitizerLoaded),
  );

  translate(alert: AlertConfig): AlertConfig {
    return {
      id: alert.id,
      header: this.text(alert.header, alert.headerNlsKey),
      headerNlsKey: alert.headerNlsKey,
      subheader: this.text(alert.subheader),
      message: sanitizeHtmlString(this.text(alert.message)) ?? undefined,
      alertLevel: alert.alertLevel,
      actions: alert.actions.map(({ action, text, textKey, cssClass, data }) => ({
        action,
        text: this.text(text, textKey),
        textKey,
        cssClass,
        data,
      })),
    };
  }

  /** A text without a translation is shown as it is. */
  private text(textOrKey: string | undefined, key?: string): string {
    const wanted = textOrKey ?? key;
    return wanted ? (this.translateService.instant(wanted) as string) : '';
  }
}
