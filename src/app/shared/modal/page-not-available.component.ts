import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ModalPageComponent } from './modal-page.component';

/** Stands for a registered page that this version of the client does not have. */
@Component({
  selector: 'tlm-page-not-available',
  imports: [ModalPageComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page>
      <p class="P1">{{ 'global.error.FeatureNotSupported' | translate }}</p>
    </tlm-modal-page>
  `,
  styles: `
    p {
      padding-block: 8px 32px;
    }
  `,
})
export class PageNotAvailableComponent {}
