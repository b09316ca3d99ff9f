/*
 * Runs the wizard step in which one trade group is picked. The facade supplies groups, messages
 * and the current selection; a change in a row goes back through it to the store, and the row is
 * marked again once the selection returns with the view state. Submitting first looks for missing
 * accounts on the selected group, and if there are any, the answer to an alert decides where the
 * user goes.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { injectQuestions } from '@app/interaction/alert/questions';
import { GO_TO_ACCOUNTS, GO_TO_NEXT_STEP, missingAccountAlert } from '@app/store/order-entry/missing-account-alert';
import { OrderEntryStep } from '@app/store/order-entry/order-entry-wizard';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { OrderEntryGroupFacade } from './order-entry-group.facade';
import { TradeGroupComponent } from './trade-group.component';

/** The holdings that the order can be taken from. */
@Component({
  selector: 'tlm-order-entry-group-list',
  imports: [BannerContainerComponent, FlowStepComponent, StaticBannersComponent, TradeGroupComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step
      [name]="step"
      [canGoOn]="facade.isStepValid$"
      [headerTemplate]="header"
      [bodyTemplate]="body"
      (tlmMain)="submit()"
    />
    <ng-template #header>
      <h1 class="T2">{{ 'orderEntry.title.ChooseGroup' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      @let view = viewState();
      <tlm-banner-container />
      <tlm-static-banners [messages]="view.messages" />
      @for (group of view.groups; track group.id) {
        <tlm-trade-group
          [tradeGroup]="group"
          [tradeGroupSelected]="group.id === view.selectedGroup?.id"
          (tlmChange)="facade.selectGroup(group)"
        />
      }
    </ng-template>
  `,
})
export class OrderEntryGroupListComponent {
  protected readonly facade = inject(OrderEntryGroupFacade);
  private readonly questions = injectQuestions();

  protected readonly step = OrderEntryStep.GROUP;
  /**
   * Relies on the store emitting synchronously on subscription; with requireSync a late first
   * value would be an error rather than an undefined view.
   */
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });

  protected async submit(): Promise<void> {
    // Read from the store at the time of the tap, so the check applies to the selection that the
    // next step will work with.
    const group = this.facade.getSelectedGroup();
    // One missing account, cash or depot, is enough for the question. With no group selected both
    // tests are undefined, and the step is submitted directly.
    if (group?.missingCashAccount || group?.missingDepotAccount) {
      this.followAlert(await this.questions.ask(missingAccountAlert(group)));
    } else {
      this.facade.submitStep();
    }
  }

  /**
   * Any other answer, undefined included, does nothing, so the user stays on this step with the
   * selection as it was.
   */
  private followAlert(action: string | undefined): void {
    if (action === GO_TO_ACCOUNTS) {
      this.facade.accountListStep();
    } else if (action === GO_TO_NEXT_STEP) {
      this.facade.submitStep();
    }
  }
}
