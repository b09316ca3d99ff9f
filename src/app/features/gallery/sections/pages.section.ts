/*
 * Shows one sample page, a header above a content template, in eight different states. Each entry
 * of `pages` becomes a frame 400px high with its own `ion-page` inside. Its state goes to the
 * content template as `viewState`, while its surface becomes a class of the page and, through
 * `!!`, also switches the header and the content to inverted. The frames differ in this data
 * alone, since they share the template, the twenty lines and the `asked` signal.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';

@Component({
  selector: 'tlm-pages-section',
  imports: [ButtonComponent, ContentTemplateComponent, HeaderTemplateComponent, IonContent, IonHeader],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (page of pages; track page.name) {
      <h2 class="group-title">{{ page.name }}</h2>
      <section class="frame">
        <div class="ion-page" [class]="page.surface" [attr.id]="page.id">
          <ion-header>
            <tlm-header-template pageTitle="Documents" [canGoBack]="true" [inverted]="!!page.surface" />
          </ion-header>
          <ion-content>
            <tlm-content-template
              pageTitle="Documents"
              [viewState]="page.state"
              [inverted]="!!page.surface"
              [skeletonRowDefs]="[{ class: 'L2', styles: { width: '50%' } }]"
              [skeletonSections]="3"
            >
              <p no-data-loaded class="P1">You have no documents yet.</p>
              <tlm-button no-data-loaded kind="line-manager" size="small" (tlmClick)="asked.set(true)">{{
                asked() ? 'Thank you' : 'Ask for one'
              }}</tlm-button>
              @for (line of lines; track line) {
                <p class="P1">Line {{ line }} of a page that scrolls</p>
              }
            </tlm-content-template>
          </ion-content>
        </div>
      </section>
    }
  `,
  styles: `
    .frame {
      position: relative;
      height: 400px;
      border-radius: var(--r-card);
      overflow: hidden;
      box-shadow: var(--shadow-card);
    }
  `,
})
export class PagesSection {
  /**
   * One signal serves all the frames, so a tap on the button in one of them changes its text
   * wherever it is shown. Nothing here sets it back.
   */
  protected readonly asked = signal(false);
  /**
   * The numbers 1 to 20, which also serve as track keys and therefore have to differ.
   */
  protected readonly lines = Array.from({ length: 20 }, (_, index) => index + 1);
  /**
   * The name is the heading and the track key, so it must stay unique. An entry without a surface
   * gets no extra class and `!!undefined`, that is false, for inverted. An empty state is the page
   * with its data.
   */
  protected readonly pages = [
    { name: 'Loading', id: 'page-loading', state: { pageLoading: true } },
    { name: 'Failed', id: 'page-failed', state: { pageLoadingFailed: true, noData: true } },
    { name: 'Empty', id: 'page-empty', state: { noData: true } },
    { name: 'Data', id: 'page-data', state: {} },
    { name: 'Loading on a plan', id: 'plan-loading', state: { pageLoading: true }, surface: 'plan-page plan1' },
    { name: 'Failed on a plan', id: 'plan-failed', state: { pageLoadingFailed: true }, surface: 'plan-page plan2' },
    { name: 'Empty on ink', id: 'ink-empty', state: { noData: true }, surface: 'ink-page' },
    { name: 'Data on a plan', id: 'plan-data', state: {}, surface: 'plan-page plan5' },
  ];
}
