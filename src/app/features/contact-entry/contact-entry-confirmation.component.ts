import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { ContactEntryStep } from '@app/store/contact-data/contact-entry-step';
import { FlowFacade } from '@app/store/flow/flow.facade';

/** Tells that the contact details are saved. */
@Component({
  selector: 'tlm-contact-entry-confirmation',
  imports: [ButtonComponent, FlowStepComponent, IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step class="transparent-footer" [name]="step" [headerTemplate]="header" [footerTemplate]="footer" />
    <ng-template #header>
      <tlm-icon name="assets/icons/confirmation-icon.svg" />
      <h1 class="T2">{{ 'personalData.title.ContactChangeConfirmation' | translate }}</h1>
    </ng-template>
    <ng-template #footer>
      <tlm-button kind="manager" [inverted]="true" (tlmClick)="close()">{{
        'personalData.button.Close' | translate
      }}</tlm-button>
    </ng-template>
  `,
  styles: `
    tlm-icon {
      --icon-size: 72px;
      display: block;
      margin-block: 40px 28px;
    }
  `,
})
export class ContactEntryConfirmationComponent {
  private readonly flowFacade = inject(FlowFacade);

  protected readonly step = ContactEntryStep.CONFIRMATION;

  protected close(): void {
    void this.flowFacade.exit();
  }
}
