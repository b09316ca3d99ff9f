import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { OrderEntryStep } from '@app/store/order-entry/order-entry-wizard';
import { ChoiceListComponent } from '@app/shared/forms/choice/choice-list.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { OrderEntryTransactionFacade } from './order-entry-transaction.facade';

/** What to do with the chosen holding: sell it, exercise it, transfer it. */
@Component({
  selector: 'tlm-order-entry-transaction-list',
  imports: [
    BannerContainerComponent,
    ChoiceListComponent,
    FlowStepComponent,
    InnerHTMLDirective,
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
      <tlm-choice-list
        name="transaction"
        [choices]="choices()"
        [selectedCode]="view.selectedTransaction?.transactionType"
        (tlmChoose)="facade.selectTransaction(view.transactions[$event])"
      />
      <div class="elsewhere" [tlmInnerHTML]="'global.text.TransactionTypeDescTransferMobile' | translate"></div>
    </ng-template>
  `,
  styleUrl: './order-entry-transaction-list.component.css',
})
export class OrderEntryTransactionListComponent {
  protected readonly facade = inject(OrderEntryTransactionFacade);

  protected readonly step = OrderEntryStep.TRANSACTION;
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly choices = computed(() =>
    this.viewState().transactions.map(({ transactionType, name }) => ({
      code: transactionType,
      title: name ?? '',
      subtitle: `global.text.TransactionTypeDesc_${transactionType}`,
    })),
  );
}
