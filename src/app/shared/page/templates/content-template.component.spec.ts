import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { provideTranslateService } from '@ngx-translate/core';
import { provideStore } from '@ngxs/store';
import { INTERSECTION_OBSERVER_PROVIDER } from '../view/visibility-change.directive';
import { ContentTemplateComponent } from './content-template.component';
import type { PageViewState } from './page-view-state';

@Component({
  imports: [ContentTemplateComponent, IonContent, IonHeader],
  template: `
    <ion-header></ion-header>
    <ion-content>
      <tlm-content-template pageTitle="Title" [viewState]="viewState()" [skeletonSections]="3">
        <p data-loading>loading</p>
        <p no-data-loaded>empty</p>
        <p>data</p>
      </tlm-content-template>
    </ion-content>
  `,
})
class Host {
  readonly viewState = signal<PageViewState | undefined>(undefined);
}

describe('the content of a page', () => {
  it.each([
    [undefined, 'Title data', true],
    [{}, 'Title data', true],
    [{ noData: true }, 'Title empty', true],
    [{ noData: true, pageLoadingFailed: true }, 'global.error.ComponentFailedToLoad global.button.ReloadData', true],
    [{ noData: true, pageLoadingFailed: true, pageLoading: true }, 'loading', false],
  ])('for %o', (viewState, text, scrolls) => {
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService({ lang: 'en' }),
        provideStore([]),
        { provide: INTERSECTION_OBSERVER_PROVIDER, useValue: () => ({ observe: vi.fn(), unobserve: vi.fn() }) },
      ],
    });
    const fixture = TestBed.createComponent(Host);
    fixture.componentInstance.viewState.set(viewState);
    fixture.detectChanges();
    const element: HTMLElement = fixture.nativeElement;
    const shown = [...element.querySelectorAll('p, h1, button')].map((part) => part.textContent?.trim()).join(' ');
    expect(shown).toBe(text);
    expect(element.querySelector('ion-content')?.scrollY).toBe(scrolls);
    expect(element.querySelectorAll('.section')).toHaveLength(scrolls === false ? 3 : 0);
  });
});
