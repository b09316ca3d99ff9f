import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import { FLOW_MAIN_TARGET } from '@app/interaction/flow/flow.facade';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { FlowCashAccountNext } from '@app/store/cash-account/cash-account-flow.state';
import { CashAccountLocationState } from '@app/store/cash-account/cash-account-location.state';
import { CashAccountSummaryState } from '@app/store/cash-account/cash-account-summary.state';
import { CashAccountStep } from '@app/store/cash-account/cash-account-wizard';
import { SummarySectionsComponent } from '@app/shared/bank-accounts/summary-sections.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/** The account as the server has understood it, to be saved. */
@Component({
  selector: 'tlm-cash-account-summary',
  imports: [
    BannerContainerComponent,
    ButtonComponent,
    FlowStepComponent,
    InnerHTMLDirective,
    LoadableDirective,
    StaticBannersComponent,
    SummarySectionsComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" [footerTemplate]="footer" />
    <ng-template #header>
      <h1 class="T2">{{ 'bankAccounts.title.Summary' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container />
      <tlm-static-banners [messages]="messages()" />
      <!-- Nothing else here takes the focus, without which a keyboard cannot scroll. -->
      <tlm-summary-sections
        tabindex="0"
        role="region"
        [attr.aria-label]="'bankAccounts.title.Summary' | translate"
        [sections]="details()"
      />
    </ng-template>
    <ng-template #footer>
      @if (twoFaRequired()) {
        <div class="note P3" [tlmInnerHTML]="'bankAccounts.label.AuthorizationRequired' | translate"></div>
      }
      <tlm-button
        kind="boss"
        iconSlot="start"
        tlmLoadable
        [name]="buttonName"
        [icon]="twoFaRequired() ? 'feedback-shield' : null"
        (tlmClick)="onMainButtonClick()"
        >{{ 'bankAccounts.button.ModifyAccount' | translate }}</tlm-button
      >
    </ng-template>
  `,
  styles: `
    .note {
      padding-block: 4px;
      text-align: center;
    }
  `,
})
export class CashAccountSummaryComponent {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  protected readonly step = CashAccountStep.SUMMARY;
  protected readonly buttonName = FLOW_MAIN_TARGET;
  protected readonly details = this.store.selectSignal(CashAccountSummaryState.getSummaryDetails);
  protected readonly messages = this.store.selectSignal(CashAccountSummaryState.getMessages);
  protected readonly twoFaRequired = this.store.selectSignal(CashAccountLocationState.isTwoFaRequired);

  protected onMainButtonClick(): void {
    this.loadingService.dispatch(new FlowCashAccountNext(), { target: FLOW_MAIN_TARGET });
  }
}
