/*
 * Shows the section list as rows of links and holds no state of its own. Each link is built from
 * an absolute '/gallery' and the name of the section, so the entry 'icons' leads to
 * /gallery/icons; the links work only while the gallery routes are mounted under that address.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { gallerySections } from './gallery-sections';

/** Shows every component of the kit in every state, for development. */
@Component({
  selector: 'tlm-gallery',
  imports: [ContentTemplateComponent, HeaderTemplateComponent, IconComponent, IonContent, IonHeader, RouterLink],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header><tlm-header-template pageTitle="Gallery" /></ion-header>
    <ion-content>
      <tlm-content-template pageTitle="Gallery">
        <ul class="rows">
          @for (section of sections; track section.name) {
            <li>
              <a class="row-item" [routerLink]="['/gallery', section.name]">
                <span>{{ section.title }}</span>
                <tlm-icon name="chevron-forward" />
              </a>
            </li>
          }
        </ul>
      </tlm-content-template>
    </ion-content>
  `,
  styles: `
    .rows {
      --row-line-inset: 16px;
    }
  `,
})
export class GalleryPage {
  /**
   * Makes the imported constant visible to the template, which can only read members of the class.
   */
  protected readonly sections = gallerySections;
}
