/*
 * Shows a distribution that did not arrive and reports what the participant wants done about it.
 * If a newer bank account is known, the inner section offers to send to it, to change the method
 * or, where allowed, to cancel; otherwise the messages are shown with a button to fix the issue.
 * Neither component acts by itself: clicks travel up as events, and the outer one adds the
 * distribution they concern.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { bankAddress } from '@app/store/transaction-details/summary-details';
import type { PendingDistribution } from '@app/store/transaction-details/transaction-details.types';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

/** The account entered since money or shares came back, and the offer to send them there. */
@Component({
  selector: 'tlm-transaction-section',
  imports: [ButtonComponent, FormattedPipe, TranslatePipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (pendingDistribution().latestBankAccount; as account) {
      <tlm-widget-card>
        <h2 class="T5">{{ 'transactions.text.NewBankAccountDetails' | translate }}</h2>
        <p class="account">
          {{ account.bankName || (account.accountName | formatted) }}<br />
          {{ account.accountNumber | formatted }}
          @if (account.accountCurrency; as currency) {
            • {{ currency | formatted }}
          }
          <br />{{ address() }}
        </p>
        <p class="question">{{ labelText() | translate }}</p>
        <tlm-button kind="boss" (tlmClick)="tlmRetryClick.emit()">{{ buttonText() | translate }}</tlm-button>
        <div class="further">
          @if (pendingDistribution().showCancelOption) {
            <tlm-button kind="worker" size="small" (tlmClick)="tlmCancelClick.emit()">{{
              cancelText() | translate
            }}</tlm-button>
          }
          <tlm-button kind="worker" size="small" (tlmClick)="tlmChangeMethodClick.emit()">{{
            'transactions.button.ChangeMethod' | translate
          }}</tlm-button>
        </div>
      </tlm-widget-card>
    }
  `,
  styles: `
    :host {
      display: block;
      text-align: center;
    }
    .account {
      margin-block: 8px 12px;
      overflow-wrap: anywhere;
    }
    .question {
      font-weight: 600;
    }
    .further {
      display: flex;
      flex-wrap: wrap;
      justify-content: center;
      column-gap: 24px;
    }
  `,
})
export class TransactionSectionComponent {
  /**
   * The section draws nothing unless this has a latestBankAccount. The card names the bank, or the
   * account's name if the bank's is missing, and adds the currency after the number only where
   * there is one.
   */
  readonly pendingDistribution = input.required<PendingDistribution>();
  /**
   * This and the next two are translation keys, since the template sends them through the
   * translate pipe; the host chooses them, so the same card can speak of payments or of transfers.
   */
  readonly cancelText = input('');
  readonly labelText = input('');
  readonly buttonText = input('');
  /**
   * These events carry no value: the parent already holds the distribution and attaches it when
   * passing them on.
   */
  readonly tlmRetryClick = output<void>();
  readonly tlmChangeMethodClick = output<void>();
  readonly tlmCancelClick = output<void>();

  protected readonly address = computed(() => bankAddress(this.pendingDistribution().latestBankAccount ?? { id: '' }));
}

/** What became of money or shares that did not arrive, and what the participant can do. */
@Component({
  selector: 'tlm-pending-distribution',
  imports: [ButtonComponent, StaticBannersComponent, TransactionSectionComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let pending = pendingDistribution();
    @if (pending.latestBankAccount) {
      <tlm-transaction-section
        [pendingDistribution]="pending"
        [cancelText]="cancelText()"
        [labelText]="labelText()"
        [buttonText]="buttonText()"
        (tlmRetryClick)="tlmRetryClick.emit(pending)"
        (tlmChangeMethodClick)="tlmFixIssue.emit(pending)"
        (tlmCancelClick)="tlmCancelClick.emit(pending)"
      />
    } @else {
      <tlm-static-banners [messages]="pending.messages?.entries" [dismissible]="false" />
      <tlm-button kind="boss" (tlmClick)="tlmFixIssue.emit(pending)">{{
        'global.button.FixIssue' | translate
      }}</tlm-button>
      @if (pending.showCancelOption) {
        <div class="cancel">
          <tlm-button kind="worker" size="small" (tlmClick)="tlmCancelClick.emit(pending)">{{
            cancelText() | translate
          }}</tlm-button>
        </div>
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .cancel {
      text-align: center;
    }
  `,
})
export class PendingDistributionComponent {
  /**
   * Its latestBankAccount picks the branch of the template: with an account the section above
   * replaces both the banners and the button to fix the issue.
   */
  readonly pendingDistribution = input.required<PendingDistribution>();
  /**
   * Used in both branches, but shown only if the distribution has showCancelOption.
   */
  readonly cancelText = input('');
  /**
   * This and buttonText matter only once there is a latestBankAccount; the other branch has a
   * fixed label on its button.
   */
  readonly labelText = input('');
  readonly buttonText = input('');
  /**
   * Has two sources: the button to fix the issue, and the change of method in the section. A
   * listener can't tell them apart and has to treat both as the wish to choose anew.
   */
  readonly tlmFixIssue = output<PendingDistribution>();
  /**
   * Comes only from the section, so a distribution sent with it has a latestBankAccount to retry
   * with.
   */
  readonly tlmRetryClick = output<PendingDistribution>();
  readonly tlmCancelClick = output<PendingDistribution>();
}
