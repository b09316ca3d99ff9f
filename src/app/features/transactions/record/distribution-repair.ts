/*
 * Guides the repair of a failed payment or transfer through lists and questions. The participant
 * picks an entry; adding or editing an account hands over to the facade, while an existing account
 * must first be confirmed and is then used for a retry. Asking for another method at that point
 * opens the list again, so the two methods call each other until the participant decides or
 * leaves.
 */
import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { keepDigitsTogether } from '@app/base/text/mask';
import { injectQuestions } from '@app/interaction/alert/questions';
import { ModalService } from '@app/interaction/modal/modal.service';
import {
  accountSelectionAlerts,
  cancelTransferAlert,
  DistributionAlertAction,
} from '@app/store/transaction-details/distribution-alerts';
import { FixIssueOption, type PendingDistribution } from '@app/store/transaction-details/transaction-details.types';
import { TransactionRecordFacade } from './transaction-record.facade';

/** Leads the participant from money or shares that did not arrive to an account that takes them. */
@Injectable()
export class DistributionRepair {
  /**
   * The class isn't provided in root, so whoever uses it must provide it, with a
   * TransactionRecordFacade within reach.
   */
  private readonly facade = inject(TransactionRecordFacade);
  private readonly modalService = inject(ModalService);
  private readonly translateService = inject(TranslateService);
  private readonly questions = injectQuestions();

  async chooseAccount(pendingDistribution: PendingDistribution): Promise<void> {
    const { pendingPayment, actionListItems, invalidBankAccount } = pendingDistribution;
    const result = await this.modalService.openModalList({
      list: actionListItems,
      componentProps: { listTitle: 'global.button.FixIssue', showSelection: false },
    });
    const item = result?.selectedItem;
    // Closing the list without a choice ends the repair with nothing changed.
    if (!item) {
      return;
    }
    if (item.code === FixIssueOption.ADD || item.code === FixIssueOption.EDIT) {
      // EDIT passes the id of the account that was refused, ADD passes null as there is no account
      // yet.
      const accountId = item.code === FixIssueOption.EDIT ? invalidBankAccount?.id : null;
      if (pendingPayment) {
        this.facade.startChangeAccount(accountId);
      } else {
        this.facade.changeBrokerAccount(accountId);
      }
      return;
    }
    // From here on the item's code is the id of an account and no longer an option.
    const key = pendingPayment ? 'transactions.text.PaymentSentTo' : 'transactions.text.TransferSentTo';
    const account = `${item.title} <br> ${keepDigitsTogether(item.subtitle ?? '')}`;
    const message: string = this.translateService.instant(key, { args: [account] });
    await this.confirmAccount(pendingDistribution, item.code, message);
  }

  async cancelTransfer({ transactionId }: PendingDistribution): Promise<void> {
    // Any other answer leaves the transfer as it is.
    if ((await this.questions.ask(cancelTransferAlert)) === DistributionAlertAction.CANCEL_TRANSFER) {
      this.facade.cancelTransfer(transactionId);
    }
  }

  private async confirmAccount(
    pendingDistribution: PendingDistribution,
    accountId: string,
    message: string,
  ): Promise<void> {
    const alerts = accountSelectionAlerts(pendingDistribution, accountId, message);
    // The alerts are all asked without waiting for one another, and only the answer to the first
    // decides; the others merely have to be answered before it goes on. With no alerts the answer
    // is undefined and nothing happens.
    const [answer] = await Promise.all(alerts.map((alert) => this.questions.ask(alert)));
    switch (answer) {
      case DistributionAlertAction.SELECT_ACCOUNT:
        this.facade.retryDistribution(accountId, pendingDistribution.transactionId, pendingDistribution.type);
        break;
      case DistributionAlertAction.CHANGE_PAYMENT_METHOD:
      case DistributionAlertAction.CHANGE_TRANSFER_METHOD:
        await this.chooseAccount(pendingDistribution);
        break;
    }
  }
}
