import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { ServerMessage } from '@app/base/types';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';

/** Sends the participant to the website, which alone can show this choice. */
@Component({
  selector: 'tlm-legacy-election-snapshot',
  imports: [IconComponent, InnerHTMLDirective, StaticBannersComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-static-banners [messages]="messages()" />
    <div class="notice">
      <tlm-icon name="assets/icons/send-to.svg" />
      <h2 class="T3" [tlmInnerHTML]="'tasks.title.LegacyElection' | translate"></h2>
      <div class="P1" [tlmInnerHTML]="'tasks.label.LegacyElection' | translate"></div>
    </div>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      min-height: 100%;
    }
    .notice {
      display: grid;
      flex: 1;
      gap: 12px;
      align-content: center;
      justify-items: center;
      min-height: 50vh;
      text-align: center;
    }
    tlm-icon {
      --icon-size: 56px;
    }
  `,
})
export class LegacyElectionSnapshotComponent {
  readonly messages = input<readonly ServerMessage[]>([]);
}
