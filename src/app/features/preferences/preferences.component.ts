import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { ToggleCustomEvent } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { finalize, type Observable } from 'rxjs';
import {
  ListDisplayType,
  type LookupListItem,
  type ModalListOptions,
} from '@app/interaction/lookup-list/lookup-list-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { SettingItemComponent } from '@app/shared/page/setting-item/setting-item.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { PreferencesFacade, toCurrencyItem, toFormatItem, toLanguageItem } from './preferences.facade';

/** One thing to choose, as a row of the page and as the list that it opens. */
interface Choice {
  label: string;
  icon: string;
  items: LookupListItem[];
  selected?: LookupListItem;
  list: ModalListOptions['componentProps'];
  save: (code: string) => Observable<unknown>;
}

/** The participant's language, formats and currency, and whether e-mails are wanted. */
@Component({
  selector: 'tlm-preferences',
  imports: [
    BannerContainerComponent,
    ButtonComponent,
    ContentTemplateComponent,
    HeaderTemplateComponent,
    IonContent,
    IonHeader,
    SettingItemComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header><tlm-header-template pageTitle="global.title.Preferences" [canGoBack]="true" /></ion-header>
    <ion-content>
      @let view = viewState();
      <tlm-content-template pageTitle="global.title.Preferences" [viewState]="view" [skeletonRowDefs]="skeletonRows">
        <tlm-banner-container />
        <div class="rows">
          @for (choice of choices(); track choice.label) {
            <tlm-setting-item
              [label]="choice.label"
              [icon]="choice.icon"
              [values]="valuesOf(choice)"
              (tlmClick)="choose(choice)"
            />
          }
          <tlm-setting-item
            label="mainNavigation.label.Notifications"
            description="mainNavigation.info.Notifications"
            icon="notifications-outline"
            [toggle]="true"
            [checked]="view.emailNotificationPreference"
            (tlmToggleChange)="switchNotifications($event)"
          />
        </div>
        @if (view.languages.length === 1) {
          <p class="company P2">{{ 'userPreferences.text.OrgPreferences' | translate }}</p>
          <tlm-button kind="worker" size="small" (tlmClick)="showOrgPreferences()">{{
            'userPreferences.button.ShowOrgPreferences' | translate
          }}</tlm-button>
        }
      </tlm-content-template>
    </ion-content>
  `,
  styles: `
    .company {
      margin-block: 24px 4px;
    }
  `,
})
export class PreferencesComponent {
  private readonly facade = inject(PreferencesFacade);
  private readonly modalService = inject(ModalService);

  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly skeletonRows = Array.from({ length: 4 }, () => ({ class: 'T2', styles: { width: '100%' } }));

  /** Where there is only one, there is nothing to choose. */
  protected readonly choices = computed<Choice[]>(() => {
    const view = this.viewState();
    if (!view) {
      return [];
    }
    const { languagePreference, formatPreference, currencyPreference } = view;
    const all: Choice[] = [
      {
        label: 'mainNavigation.label.LanguageLocale',
        icon: 'language-outline',
        items: view.languages.map(toLanguageItem),
        selected: languagePreference ? toLanguageItem(languagePreference) : undefined,
        list: { displayType: ListDisplayType.LIST, listTitle: 'login.title.SelectLanguage' },
        save: (code) => this.facade.saveLanguagePreference(code),
      },
      {
        label: 'mainNavigation.label.FormattingLocale',
        icon: 'globe-outline',
        items: view.formats.map(toFormatItem),
        selected: formatPreference ? toFormatItem(formatPreference) : undefined,
        list: { displayType: ListDisplayType.SEARCH, searchHint: 'global.text.SearchFormattingLocale' },
        save: (code) => this.facade.saveFormatPreference(code),
      },
      {
        label: 'mainNavigation.label.Currency',
        icon: 'cash-outline',
        items: view.currencies.map(toCurrencyItem),
        selected: currencyPreference ? toCurrencyItem(currencyPreference) : undefined,
        list: { displayType: ListDisplayType.SEARCH, searchHint: 'global.text.SearchCurrencies' },
        save: (code) => this.facade.saveCurrencyPreference(code),
      },
    ];
    return all.filter(({ items }) => items.length > 1);
  });

  constructor() {
    this.facade.loadPreferences();
  }

  protected valuesOf({ selected }: Choice): string[] {
    return [selected?.title, selected?.subtitle].filter((text) => text != null);
  }

  protected async choose({ items, selected, list, save }: Choice): Promise<void> {
    const result = await this.modalService.openModalList({ list: items, selectedItem: selected, componentProps: list });
    const code = result?.selectedItem?.code;
    if (code !== undefined && code !== selected?.code) {
      save(code).subscribe({ error: () => undefined });
    }
  }

  /** The switch has moved by itself, and a save that fails must move it back. */
  protected switchNotifications({ target, detail }: ToggleCustomEvent): void {
    this.facade
      .saveEmailNotificationPreference(detail.checked)
      .pipe(finalize(() => (target.checked = this.facade.sendsEmailNotifications)))
      .subscribe({ error: () => undefined });
  }

  protected showOrgPreferences(): void {
    const info$ = this.facade.orgPreferencesInfo$;
    void this.modalService.openModalPage({ page: 'InfoList', mode: 'sheet', componentProps: { info$ } });
  }
}
