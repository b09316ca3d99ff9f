import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import { map } from 'rxjs';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { FlowFacade } from '@app/store/flow/flow.facade';
import { OcConfirmationState } from '@app/store/order-cancellation/oc-confirmation.state';
import { OrderCancellationStep } from '@app/store/order-cancellation/order-cancellation-flow.state';

@Injectable({ providedIn: 'root' })
export class OrderCancellationConfirmationFacade {
  readonly viewState$ = inject(Store)
    .select(OcConfirmationState.getMessages)
    .pipe(map((messages) => ({ messages })));
}

/** The server has taken the cancellation. */
@Component({
  selector: 'tlm-order-cancellation-confirmation',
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
      <h1 class="T2">{{ 'transactions.title.CancellationConfirmationHeader' | translate }}</h1>
      <p class="text" [tlmInnerHTML]="'transactions.text.ConfirmationSubtitleDescription' | translate"></p>
      <tlm-static-banners [messages]="viewState()?.messages" />
    </ng-template>
    <ng-template #footer>
      <tlm-button kind="manager" [inverted]="true" (tlmClick)="onClose()">{{
        'transactions.button.Close' | translate
      }}</tlm-button>
    </ng-template>
  `,
  styles: `
    tlm-icon {
      --icon-size: 72px;
      display: block;
      margin-block: 40px 28px;
    }
    .text {
      margin-block: 8px 24px;
      color: var(--on-dark-muted);
    }
  `,
})
export class OrderCancellationConfirmationComponent {
  private readonly flowFacade = inject(FlowFacade);

  protected readonly step = OrderCancellationStep.CONFIRMATION;
  protected readonly viewState = toSignal(inject(OrderCancellationConfirmationFacade).viewState$);

  protected onClose(): void {
    void this.flowFacade.exit();
  }
}
