import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { toAccountListItem, type BankAccount } from '@app/store/bank-accounts/bank-account';
import { ButtonComponent } from '../page/button/button.component';
import { WidgetCardComponent } from '../page/cards/widget-card.component';
import { IconComponent } from '../page/icon/icon.component';
import { StaticBannersComponent } from '../page/messages/static-banners.component';
import { FormattedPipe } from '../page/pipes/formatted.pipe';

/** The card of one cash or brokerage account. */
@Component({
  selector: 'tlm-bank-account-widget',
  imports: [ButtonComponent, FormattedPipe, IconComponent, StaticBannersComponent, TranslatePipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-static-banners [messages]="account().messages?.entries" />
    <tlm-widget-card [detail]="false">
      <div header class="head">
        <h3 class="T5">{{ title() }}</h3>
        @if (account().accountCurrency; as currency) {
          <span class="currency">{{ currency.symbol || currency.code }}</span>
        }
      </div>
      <p class="detail number">
        <bdi dir="ltr">{{ account().accountNumber | formatted }}</bdi>
      </p>
      @if (account().bankName) {
        <p class="detail P2">{{ account().accountName | formatted }}</p>
      }
      <div footer class="foot">
        <tlm-button kind="worker" size="small" (tlmClick)="tlmClick.emit(account())">{{
          'bankAccounts.button.Manage' | translate
        }}</tlm-button>
        @if (showDefault() && account().preferred) {
          <span class="default">
            <tlm-icon name="checkmark-circle" />
            {{ 'bankAccounts.label.DefaultAccount' | translate }}
          </span>
        }
      </div>
    </tlm-widget-card>
  `,
  styles: `
    :host {
      display: block;
    }
    .head,
    .foot {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: 4px 12px;
    }
    .head {
      flex-wrap: nowrap;
    }
    h3 {
      min-width: 0;
      overflow-wrap: break-word;
    }
    .currency {
      flex: none;
      padding: 0 8px;
      border: 1px solid var(--light);
      border-radius: 999px;
      font-size: 0.8125rem;
      line-height: 1.375rem;
    }
    .detail {
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    /* Cut at its beginning: the last digits tell one account from another. */
    .number {
      width: fit-content;
      max-width: 100%;
      direction: rtl;
    }
    .default {
      display: inline-flex;
      align-items: center;
      gap: 6px;
      color: var(--muted);
    }
    .default tlm-icon {
      --icon-size: 18px;
      color: var(--success);
    }
  `,
})
export class BankAccountWidgetComponent {
  readonly account = input.required<BankAccount>();
  /** Whether the mark of the default account may show; a single one needs none. */
  readonly showDefault = input(true);
  readonly tlmClick = output<BankAccount>();

  protected readonly title = computed(() => toAccountListItem(this.account()).title);
}
