/*
 * Lets the user choose an order type, a limit with its expiry date, and a stock exchange. Two
 * forms are tied to their own paths in the store, while the order type goes there by an action.
 * Each change of type is followed by a simulation request, and the results come back through the
 * facade as view state and validity streams. Those streams, together with the validity of the
 * limit form, decide whether the step can be left.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { combineLatest, distinctUntilChanged, map } from 'rxjs';
import { OrderEntryStep } from '@app/store/order-entry/order-entry-wizard';
import { OrderType } from '@app/store/order-entry/order-entry.types';
import { ORDER_TYPE_FORM, TRADING_LOCATION_FORM } from '@app/store/order-entry/order-forms';
import { PendingInput } from '@app/shared/forms/binding/pending-input';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { DateInputComponent } from '@app/shared/forms/date/date-input.component';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { FieldFormControl, formValidity$, FormUpdateMode } from '@app/shared/forms/model';
import { SelectComponent } from '@app/shared/forms/select/select.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { AnimationDirective } from '@app/shared/page/animations/animation.directive';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { SegmentIosModeComponent, type SegmentChangeEvent } from '@app/shared/page/segment/segment-ios-mode.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { OrderEntryOrderTypeFacade } from './order-entry-order-type.facade';
import { OrderTypeMarketPriceComponent } from './order-type-market-price.component';

/** At which price and at which exchange the order is carried out. The server checks every choice. */
@Component({
  selector: 'tlm-order-entry-order-type',
  imports: [
    AnimationDirective,
    BannerContainerComponent,
    DateInputComponent,
    FlowStepComponent,
    FormattedPipe,
    InlineFieldErrorComponent,
    InnerHTMLDirective,
    InputComponent,
    OrderTypeMarketPriceComponent,
    ReactiveFormsModule,
    SegmentIosModeComponent,
    SelectComponent,
    StaticBannersComponent,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './order-entry-order-type.component.html',
  styleUrl: './order-entry-order-type.component.css',
})
export class OrderEntryOrderTypeComponent {
  protected readonly facade = inject(OrderEntryOrderTypeFacade);
  private readonly pendingInput = inject(PendingInput);

  protected readonly step = OrderEntryStep.ORDER_TYPE;
  protected readonly formPath = ORDER_TYPE_FORM;
  protected readonly locationFormPath = TRADING_LOCATION_FORM;
  /**
   * Taken once when the component is created, so it does not move on if the step stays open past
   * midnight.
   */
  protected readonly earliestDay = new Date();
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  /**
   * Also picks the rule in canGoOn$. For a limit order, isOrderAllowed$ and the validity of the
   * form must both hold and isStepValid$ is ignored; for other types isStepValid$ alone counts, so
   * an empty limit, though invalid, does not block them.
   */
  protected readonly hasLimit = computed(() => this.viewState().selectedOrderType === OrderType.SellWithPriceLimit);
  /**
   * Yields the whole entry and not just its value, and undefined while there are no entries or
   * none matches the selected type.
   */
  protected readonly selectedSegment = computed(() =>
    this.viewState().segmentEntries?.find(({ value }) => value === this.viewState().selectedOrderType),
  );

  /**
   * The limit is required and starts empty, so the form is invalid until one is entered. The date
   * is given no validator here and may stay null. Values are committed on leaving a field, which
   * is why requestSimulation has to write pending input through.
   */
  protected readonly form = new FormGroup(
    {
      limitPrice: new FieldFormControl<string | number>('', 'limitPrice', 'orderEntry.label.LimitPrice', {
        updateOn: FormUpdateMode.BLUR,
        validators: Validators.required,
      }),
      goodTillDate: new FieldFormControl<Date>(null, 'goodTillDate', 'orderEntry.label.GoodTillDate', {
        updateOn: FormUpdateMode.BLUR,
      }),
    },
    { updateOn: 'blur' },
  );
  /**
   * Kept apart from the form above, so the choice of exchange has no part in the form validity
   * that canGoOn$ uses.
   */
  protected readonly locationForm = new FormGroup({
    selectStockExchange: new FieldFormControl<string>(null, 'selectStockExchange', ''),
  });

  /** A limit that is being typed counts too, or the button would need a tap to appear and another one to work. */
  protected readonly canGoOn$ = combineLatest([
    this.facade.isStepValid$,
    this.facade.isOrderAllowed$,
    formValidity$(this.form),
  ]).pipe(
    map(([isStepValid, isAllowed, isLimitValid]) => (this.hasLimit() ? isAllowed && isLimitValid : isStepValid)),
    distinctUntilChanged(),
  );

  protected onSegmentChange({ detail }: SegmentChangeEvent): void {
    // The type has to be stored before the request goes out, because the request carries no type
    // of its own; in the reverse order the previous type could be checked.
    this.facade.setSelectedOrderType(detail.value as OrderType);
    this.requestSimulation();
  }

  /** The request is made of what the store knows. */
  protected requestSimulation(): void {
    // Goes before the dispatch so that a limit still being typed is part of what is checked.
    this.pendingInput.writeThrough();
    this.facade.simulateValidation();
  }

  /**
   * Narrows the type for its caller: a Date can be formatted as a day, while a text, null or
   * undefined gives false.
   */
  protected expectedTradingDateIsDate(value: unknown): value is Date {
    return value instanceof Date;
  }
}
