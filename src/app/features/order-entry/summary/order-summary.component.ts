import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  signal,
} from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { combineLatest, map } from 'rxjs';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { OrderEntryStep } from '@app/store/order-entry/order-entry-wizard';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { MessageComponent } from '@app/shared/page/messages/message.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { MarketPriceComponent } from '@app/shared/share-price/market-price.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { EstimatedFxNetProceedsComponent } from '../estimation/estimated-fx-net-proceeds.component';
import { EstimatedGenericProceedsComponent } from '../estimation/estimated-generic-proceeds.component';
import { InstrumentToExerciseComponent } from '../estimation/instrument-to-exercise.component';
import { OrderEntryValueEstimationDebitsComponent } from '../estimation/order-entry-value-estimation-debits.component';
import { OrderEntrySummaryAgreementComponent } from './order-entry-summary-agreement.component';
import { OrderEntrySummaryDeliveryComponent } from './order-entry-summary-delivery.component';
import { OrderSummaryFacade } from './order-summary.facade';

/** The whole order as the server has understood it, for the participant to check and submit. */
@Component({
  selector: 'tlm-order-summary',
  imports: [
    AmountComponent,
    BannerContainerComponent,
    EstimatedFxNetProceedsComponent,
    EstimatedGenericProceedsComponent,
    FlowStepComponent,
    FormattedPipe,
    InnerHTMLDirective,
    InstrumentToExerciseComponent,
    MarketPriceComponent,
    MessageComponent,
    OrderEntrySummaryAgreementComponent,
    OrderEntrySummaryDeliveryComponent,
    OrderEntryValueEstimationDebitsComponent,
    StaticBannersComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './order-summary.component.html',
  styleUrl: './order-summary.component.css',
})
export class OrderSummaryComponent {
  private readonly facade = inject(OrderSummaryFacade);
  private readonly flowFacade = inject(FlowFacade);

  protected readonly step = OrderEntryStep.SUMMARY;
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly isAgreementAccepted = signal(false);
  /** An order that could not be shown has not been checked either. */
  protected readonly canSubmit$ = combineLatest([
    this.facade.isStepValid$,
    this.facade.viewState$,
    toObservable(this.isAgreementAccepted),
  ]).pipe(
    map(
      ([isValid, { agreement, orderDetails }, isAccepted]) =>
        isValid && !!orderDetails?.summary && (!agreement || isAccepted),
    ),
  );

  protected readonly marketPrice = computed(() => {
    const group = this.viewState().orderDetails?.group;
    return group?.marketInstrument?.currentPrice ?? group?.currentPrice;
  });

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    // The button that was pressed is at the other end of the page.
    afterRenderEffect(() => {
      if (this.viewState().refusals.length) {
        void this.host.querySelector('ion-content')?.scrollToTop(300);
      }
    });
    this.facade.viewState$.pipe(takeUntilDestroyed()).subscribe(({ agreement, orderDetails }) => {
      const institution = agreement?.financialInstitution as { footnote?: string | null } | null | undefined;
      if (institution?.footnote) {
        this.flowFacade.setFlowStepHint(institution.footnote, this.step);
      }
      if (orderDetails?.twoFaRequired) {
        this.flowFacade.setFlowTwoFaRequired(true, this.step);
      }
    });
  }
}
