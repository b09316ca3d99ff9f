import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { AccountType } from '@app/base/enums';
import { CapabilityName } from '@app/server/session/capabilities.actions';
import { CapabilitiesFacade } from '@app/server/session/capabilities.facade';
import { HasCapabilityDirective } from '@app/server/session/has-capability.directive';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import { toAccountListItem, type BankAccount } from '@app/store/bank-accounts/bank-account';
import { BankAccountWidgetComponent } from '@app/shared/bank-accounts/bank-account-widget.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { RoundButtonComponent } from '@app/shared/page/button/round-button.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { BankAccountsFacade } from './bank-accounts.facade';
import { FsaWidgetComponent } from './fsa-widget.component';

const BankAccountAction = { SET_DEFAULT: 'set-default', EDIT: 'edit', DELETE: 'delete' } as const;

/** The allowance among the kinds of accounts that can be added. */
const fsaCode = 'FSA';

/** Where the participant's money and shares go. */
@Component({
  selector: 'tlm-bank-accounts',
  imports: [
    BannerContainerComponent,
    BankAccountWidgetComponent,
    ButtonComponent,
    ContentTemplateComponent,
    FsaWidgetComponent,
    HasCapabilityDirective,
    HeaderTemplateComponent,
    InnerHTMLDirective,
    IonContent,
    IonHeader,
    NgTemplateOutlet,
    RoundButtonComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './bank-accounts.component.html',
  styleUrl: './bank-accounts.component.css',
})
export class BankAccountsComponent {
  private readonly facade = inject(BankAccountsFacade);
  private readonly modalService = inject(ModalService);
  private readonly translateService = inject(TranslateService);
  private readonly capabilitiesFacade = inject(CapabilitiesFacade);

  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly brokerageAccountCapability = CapabilityName.BROKERAGE_ACCOUNT_CONFIG;
  protected readonly skeletonRowDefs = [{ class: 'subtitle L2', styles: { width: '50%' } }];

  constructor() {
    this.facade.refreshLockedTaxAllowance();
  }

  protected async onAddAccount(includeFsa = false): Promise<void> {
    const choices: LookupListItem[] = [{ code: AccountType.CASH, title: 'bankAccounts.link.AddNewCashAccount' }];
    if (this.capabilitiesFacade.isCapabilityEnabled(this.brokerageAccountCapability)) {
      choices.push({ code: AccountType.DEPOT, title: 'bankAccounts.link.AddNewBrokerageAccount' });
    }
    if (includeFsa) {
      choices.push({ code: fsaCode, title: 'germanTax.link.AddFSA' });
    }
    const chosen = await this.selectOptionFromModalList('bankAccounts.title.Add', choices);
    if (chosen === fsaCode) {
      this.startFsaFlow();
    } else if (chosen) {
      this.facade.startNewAccount(chosen as AccountType);
    }
  }

  protected startFsaFlow(): void {
    this.facade.startFsaFlow();
  }

  protected async onAccountClick(account: BankAccount): Promise<void> {
    const { title } = toAccountListItem(account);
    switch (await this.selectOptionFromModalList(title, this.actionsOf(account))) {
      case BankAccountAction.SET_DEFAULT:
        return this.facade.setDefaultAccount(account);
      case BankAccountAction.EDIT:
        return this.facade.startChangeAccount(account);
      case BankAccountAction.DELETE:
        return this.facade.deleteAccountWithConfirmation(account);
    }
  }

  private actionsOf({ accountType, preferred }: BankAccount): LookupListItem[] {
    const view = this.viewState();
    const isCash = accountType === AccountType.CASH;
    const isSingle = isCash ? view?.isSingleCashAccount : view?.isSingleBrokerageAccount;
    const actions: LookupListItem[] = [
      {
        code: BankAccountAction.EDIT,
        title: isCash ? 'bankAccounts.link.EditAccount' : 'bankAccounts.link.BrokerageEditAccount',
      },
      { code: BankAccountAction.DELETE, title: 'bankAccounts.link.DeleteAccount', destructive: true },
    ];
    return isSingle || preferred
      ? actions
      : [{ code: BankAccountAction.SET_DEFAULT, title: 'bankAccounts.link.SetAsDefault' }, ...actions];
  }

  /** Gives the code of the picked entry. */
  private async selectOptionFromModalList(listTitle: string, items: LookupListItem[]): Promise<string | undefined> {
    const texts = (await firstValueFrom(this.translateService.get(items.map(({ title }) => title)))) as Record<
      string,
      string
    >;
    const result = await this.modalService.openModalList({
      list: items.map((item) => ({ ...item, title: texts[item.title] })),
      componentProps: { listTitle, showSelection: false },
    });
    return result?.selectedItem?.code;
  }
}
