import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { ChoiceRowComponent } from '@app/shared/forms/choice/choice-row.component';
import { RadioComponent } from '@app/shared/forms/radio/radio.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { OrderEntryStep } from '@app/store/order-entry/order-entry-step';
import { OrderEntryTransactionFacade } from './order-entry-transaction.facade';

/** What to do with the chosen holding: sell it, exercise it, transfer it. */
@Component({
  selector: 'tlm-order-entry-transaction-list',
  imports: [
    AddSuffixPipe,
    BannerContainerComponent,
    ChoiceRowComponent,
    FlowStepComponent,
    InnerHTMLDirective,
    RadioComponent,
    StaticBannersComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step
      [name]="step"
      [canGoOn]="facade.isStepValid$"
      [headerTemplate]="header"
      [bodyTemplate]="body"
      (tlmMain)="facade.submitStep()"
    />
    <ng-template #header>
      <h1 class="T2">{{ 'orderEntry.title.ChooseTransactionType' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      @let view = viewState();
      <tlm-banner-container />
      <tlm-static-banners [messages]="view.messages" />
      <div class="choices card">
        @for (transaction of view.transactions; track transaction.transactionType) {
          <tlm-choice-row
            class="marker-item"
            [title]="transaction.name ?? ''"
            [subtitle]="'global.text.TransactionTypeDesc' | addSuffix: transaction.transactionType"
          >
            <tlm-radio
              name="transaction"
              [value]="transaction.transactionType"
              [checked]="transaction.transactionType === view.selectedTransaction?.transactionType"
              (tlmChange)="facade.selectTransaction(transaction)"
            />
          </tlm-choice-row>
        }
      </div>
      <div class="elsewhere" [tlmInnerHTML]="'global.text.TransactionTypeDescTransferMobile' | translate"></div>
    </ng-template>
  `,
  styleUrls: ['../choices.css', './order-entry-transaction-list.component.css'],
})
export class OrderEntryTransactionListComponent {
  protected readonly facade = inject(OrderEntryTransactionFacade);

  protected readonly step = OrderEntryStep.TRANSACTION;
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
}
