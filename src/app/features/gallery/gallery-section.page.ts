import { NgComponentOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  resource,
  signal,
  untracked,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { Store } from '@ngxs/store';
import { Globalization } from '@app/base/formatting';
import { GlobalizationSetGlobalizationInfo } from '@app/server/language/globalization.actions';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { GalleryLanguage } from './gallery-language';
import { gallerySections } from './gallery-sections';

/** One group of the kit; also right-to-left, with large text and in German ("?dir=rtl&text=200&language=de"). */
@Component({
  selector: 'tlm-gallery-section',
  imports: [
    ButtonComponent,
    ContentTemplateComponent,
    HeaderTemplateComponent,
    IonContent,
    IonHeader,
    NgComponentOutlet,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header>
      <tlm-header-template [pageTitle]="section()?.title" [canGoBack]="true">
        <tlm-button end-toolbar-button kind="line-manager" size="small" (tlmClick)="language.speak(otherLanguage())">{{
          otherLanguage().toUpperCase()
        }}</tlm-button>
        <tlm-button end-toolbar-button kind="line-manager" size="small" (tlmClick)="isRtl.set(!isRtl())">{{
          isRtl() ? 'LTR' : 'RTL'
        }}</tlm-button>
        <tlm-button end-toolbar-button kind="line-manager" size="small" (tlmClick)="isLarge.set(!isLarge())">{{
          isLarge() ? '100 %' : '200 %'
        }}</tlm-button>
      </tlm-header-template>
    </ion-header>
    <ion-content>
      <tlm-content-template [pageTitle]="section()?.title">
        <ng-container [ngComponentOutlet]="component.value() ?? null" />
      </tlm-content-template>
    </ion-content>
  `,
})
export class GallerySectionPage {
  private readonly route = inject(ActivatedRoute);
  private readonly store = inject(Store);
  private readonly parameters = toSignal(this.route.paramMap);

  protected readonly section = computed(() =>
    gallerySections.find(({ name }) => name === this.parameters()?.get('section')),
  );
  protected readonly component = resource({
    params: () => this.section(),
    loader: ({ params }) => params.load(),
  });
  protected readonly language = inject(GalleryLanguage);
  protected readonly otherLanguage = computed(() => (this.language.code() === 'en' ? 'de' : 'en'));
  protected readonly isRtl = signal(this.route.snapshot.queryParamMap.get('dir') === 'rtl');
  protected readonly isLarge = signal(this.route.snapshot.queryParamMap.get('text') === '200');

  constructor() {
    const { style } = document.documentElement;
    effect(() => this.readFrom(this.isRtl()));
    effect(() => (style.fontSize = this.isLarge() ? '200%' : ''));
    inject(DestroyRef).onDestroy(() => {
      this.readFrom(false);
      style.fontSize = '';
    });
  }

  /** No language of the app is read from the right yet; amounts then have their currency behind them. */
  private readFrom(rightToLeft: boolean): void {
    document.documentElement.dir = rightToLeft ? 'rtl' : 'ltr';
    const settings = untracked(() => Globalization.GlobalizationInfo);
    if (settings.rightToLeft !== rightToLeft) {
      this.store.dispatch(new GlobalizationSetGlobalizationInfo({ ...settings, rightToLeft }));
    }
  }
}
