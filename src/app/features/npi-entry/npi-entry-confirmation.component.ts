import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { FlowFacade } from '@app/store/flow/flow.facade';
import { NpiEntryStep } from '@app/store/npi-entry/npi-entry-step';
import { NpiEntrySummaryState } from '@app/store/npi-entry/npi-entry-summary.state';

/** Tells that the identifier has arrived, with what the server says about it. */
@Component({
  selector: 'tlm-npi-entry-confirmation',
  imports: [
    ButtonComponent,
    FlowStepComponent,
    IconComponent,
    InnerHTMLDirective,
    StaticBannersComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step class="transparent-footer" [name]="step" [headerTemplate]="header" [footerTemplate]="footer" />
    <ng-template #header>
      <tlm-icon name="assets/icons/confirmation-icon.svg" />
      <h1 class="T2">{{ 'naturalPersonIdentifier.title.ConfirmationHeadingModify' | translate }}</h1>
      <p class="P1" [tlmInnerHTML]="'naturalPersonIdentifier.title.ConfirmationMsgEdit' | translate"></p>
      <tlm-static-banners [messages]="messages()" />
    </ng-template>
    <ng-template #footer>
      <tlm-button kind="manager" [inverted]="true" (tlmClick)="close()">{{
        'naturalPersonIdentifier.button.Close' | translate
      }}</tlm-button>
    </ng-template>
  `,
  styles: `
    tlm-icon {
      --icon-size: 72px;
      display: block;
      margin-block: 40px 28px;
    }
    p {
      margin-block: 8px 24px;
      color: var(--on-dark-muted);
    }
  `,
})
export class NpiEntryConfirmationComponent {
  private readonly flowFacade = inject(FlowFacade);

  protected readonly step = NpiEntryStep.CONFIRMATION;
  protected readonly messages = inject(Store).selectSignal(NpiEntrySummaryState.getMessages);

  protected close(): void {
    void this.flowFacade.exit();
  }
}
