import { ChangeDetectionStrategy, Component, computed, inject, linkedSignal, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@ngx-translate/core';
import { combineLatest, debounceTime, filter, map } from 'rxjs';
import { AnimationDirective } from '@app/shared/page/animations/animation.directive';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { RoundButtonComponent } from '@app/shared/page/button/round-button.component';
import { ManageActionsComponent } from '@app/shared/page/cards/manage-actions.component';
import { PageBannerComponent } from '@app/shared/page/messages/page-banner.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { SegmentIosModeComponent } from '@app/shared/page/segment/segment-ios-mode.component';
import { SliderWrapperComponent } from '@app/shared/page/slider/slider-wrapper.component';
import { LoadingFailedComponent } from '@app/shared/page/templates/loading-failed.component';
import { RotatingMessagesComponent } from '@app/shared/page/time/rotating-messages.component';
import { TotalBreakdownComponent } from '@app/shared/page/total-breakdown/total-breakdown.component';
import { ScrolledTransitionDirective } from '@app/shared/page/view/scrolled-transition.directive';
import { SharePriceWidgetComponent } from '@app/shared/share-price/share-price-widget.component';
import type { Communication } from '@app/store/communications/communications.state';
import { LoadingService } from '@app/store/loading/loading.service';
import { ModalService } from '@app/store/modal/modal.service';
import { NavigationService } from '@app/store/navigation/navigation.service';
import { OrderEntryRequestOrderEntryProducts } from '@app/store/order-entry/order-entry.actions';
import type { PlanSummary } from '@app/store/plan-summary/plan-summary';
import { QUANTITY_LABEL } from '@app/store/portfolio/vesting-schedule';
import type { ShareVehicle } from '@app/store/share-price/share-price';
import { toggleIconFromWidget, toggleWidgetFromPageHeader } from './communication-animations';
import { CommunicationWidgetComponent } from './communication-widget.component';
import { OverviewFacade } from './overview.facade';
import { PlanSummaryComponent } from './plan-summary.component';
import { PortfolioTotalComponent } from './portfolio-total.component';

const OVERVIEW_URL = '/main/tabs/overview';
const navigationEndDebounceTime = 500;

/** The first page after the login: what the participant owns and what is new. */
@Component({
  selector: 'tlm-overview',
  imports: [
    AddSuffixPipe,
    AnimationDirective,
    ButtonComponent,
    CommunicationWidgetComponent,
    FormattedPipe,
    IonContent,
    IonHeader,
    IonToolbar,
    LoadingFailedComponent,
    ManageActionsComponent,
    PageBannerComponent,
    PlanSummaryComponent,
    PortfolioTotalComponent,
    RotatingMessagesComponent,
    RoundButtonComponent,
    ScrolledTransitionDirective,
    SegmentIosModeComponent,
    SharePriceWidgetComponent,
    SliderWrapperComponent,
    TotalBreakdownComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './overview.component.html',
  styleUrl: './overview.component.css',
})
export class OverviewComponent {
  private readonly facade = inject(OverviewFacade);
  private readonly loadingService = inject(LoadingService);
  private readonly modalService = inject(ModalService);
  private readonly navigationService = inject(NavigationService);
  private readonly content = viewChild(IonContent);

  protected readonly loadingMessages = [1, 2, 3, 4].map((number) => `portfolioSummary.info.LoadingTitle_${number}`);
  protected readonly toggleIconFromWidget = toggleIconFromWidget;
  protected readonly toggleWidgetFromPageHeader = toggleWidgetFromPageHeader;

  protected readonly viewState = toSignal(this.facade.viewState$);
  protected readonly hasFailed = toSignal(
    combineLatest([
      this.facade.portfolioSummaryFailed$,
      this.facade.planSummaryFailed$,
      this.facade.communicationsFailed$,
    ]).pipe(map((failures) => failures.includes(true))),
    { initialValue: false },
  );
  protected readonly isBodyShown = computed(() => !this.hasFailed() && this.viewState()?.isLoading === false);
  /** True once the large total has gone into the header. A new body starts at its top. */
  protected readonly showHeader = linkedSignal({ source: this.isBodyShown, computation: () => false });
  protected readonly showPreTradeApprovalBanner = signal(true);
  protected readonly communicationsToggled = signal(false);

  protected readonly hasSeveralPortfolios = computed(() => (this.viewState()?.portfolioKeys?.length ?? 0) > 1);
  protected readonly portfolioEntries = computed(() =>
    (this.viewState()?.portfolioKeys ?? []).map((value) => ({
      value,
      label: `portfolioSummary.label.Portfolio_${value}`,
    })),
  );
  protected readonly selectedPortfolioEntry = computed(() =>
    this.portfolioEntries().find(({ value }) => value === this.viewState()?.selectedPortfolioKey),
  );

  constructor() {
    const outlet = inject(IonRouterOutlet);
    this.navigationService.navigationEnd$
      .pipe(
        debounceTime(navigationEndDebounceTime),
        filter((url) => url.includes('/main')),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.navigationService.setTopOutlet(outlet));
  }

  protected onSwitchPortfolio(key: unknown): void {
    this.facade.selectPortfolio(String(key));
  }

  protected onPortfolioTransitionToggle(visible: boolean): void {
    this.showHeader.set(!visible);
  }

  protected onToggleCommunications(visible: boolean): void {
    this.communicationsToggled.set(true);
    this.facade.toggleCommunications(visible);
    if (visible) {
      void this.content()?.scrollToTop(100);
    }
  }

  protected onCommunicationItemSelect(index: number): void {
    this.facade.selectCommunicationItem(index);
  }

  protected onCommunicationActionClick(communication: Communication): void {
    this.facade.triggerCommunicationAction(communication);
  }

  protected onNotificationClick(): void {
    void this.navigationService.navigateForward(`${OVERVIEW_URL}/notifications`);
  }

  protected onTransact(): void {
    this.loadingService.startLoading({ target: 'manage-button', until: OrderEntryRequestOrderEntryProducts });
    this.facade.navigateToOrderEntry();
  }

  protected onViewSchedule(): void {
    const tableViewItems = this.viewState()?.vestingDetails ?? [];
    const quantityIndex = tableViewItems[0]?.entries?.findIndex((entry) => entry?.label === QUANTITY_LABEL) ?? -1;
    void this.modalService.openModalPage({
      page: 'VestingScheduleDetails',
      mode: 'card',
      componentProps: { tableViewItems, quantityIndex },
    });
  }

  protected onSharePriceOptionsClick(): void {
    this.facade.loadSharePriceOptions();
    void this.modalService.openModalPage({
      page: 'ReorderList',
      mode: 'fullscreen',
      componentProps: {
        title: 'sharePrice.title.ManageSharePrices',
        emptyActiveListMessage: 'sharePrice.info.EmptyActiveList',
      },
    });
  }

  protected onVehicleIndexChange(vehicles: readonly ShareVehicle[] | null, index: number): void {
    const vehicle = vehicles?.[index];
    if (vehicle) {
      this.facade.loadSharePriceChart(vehicle);
    }
  }

  protected onVehicleClick(vehicle: ShareVehicle): void {
    this.facade.selectSharePriceChartVehicle(vehicle);
    void this.navigationService.navigateForward(`${OVERVIEW_URL}/share-price-details`);
  }

  protected onPlanSummaryClick({ planIndex, id }: PlanSummary): void {
    const plan = `${planIndex ?? 1}/${encodeURIComponent(id)}`;
    void this.navigationService.navigateForward(`${OVERVIEW_URL}/plan-module/${plan}`);
  }
}
