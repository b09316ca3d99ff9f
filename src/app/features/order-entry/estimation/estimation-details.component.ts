/*
 * Shows the estimated net value and cash proceeds of an order, or the state of the estimation when
 * there are no current figures. A selector derives the flags from the store, the facade exposes
 * them, and the component reads them as a signal. The template tries figures first, then failure,
 * then loading, and shows nothing if none applies. A click on the figures is reported to the
 * parent; the reload button sends a new simulation request through the facade.
 */
import { ChangeDetectionStrategy, Component, inject, Injectable, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { createSelector, Store } from '@ngxs/store';
import { OrderEntryRequestOrderEntrySimulation } from '@app/store/order-entry/order-entry.actions';
import { OrderQuantitySelectors } from '@app/store/order-entry/order-quantity.selectors';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { AnimationDirective } from '@app/shared/page/animations/animation.directive';
import { RoundButtonComponent } from '@app/shared/page/button/round-button.component';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { SpinnerComponent } from '@app/shared/page/time/spinner.component';

/**
 * The order quantity state may still hold a summary while a new estimation runs or after one has
 * failed, so the presence of figures alone doesn't permit showing them.
 */
const getViewState = createSelector(
  [OrderQuantitySelectors.getDetails, OrderQuantitySelectors.isLoading, OrderQuantitySelectors.hasFailedLoading],
  (details, isLoading, hasFailed) => {
    const summary = details?.summary;
    // With an old net value in the summary and isLoading true, this is false, both flags below
    // become false, and the template falls through to the spinner.
    const isCurrent = !isLoading && !hasFailed;
    // The flags test whether a figure exists, not how large it is, so a net value object with an
    // amount of 0 still counts. The two are separate because a summary may have one figure without
    // the other.
    return {
      summary,
      isLoading,
      hasFailed,
      shouldShowNetValue: isCurrent && !!summary?.netValue,
      shouldShowCashProceeds: isCurrent && !!summary?.cashProceeds,
    };
  },
);

@Injectable({ providedIn: 'root' })
export class EstimationDetailsFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);

  simulateOrderEntry(): void {
    this.store.dispatch(new OrderEntryRequestOrderEntrySimulation(true));
  }
}

/** What the order would bring by the newest estimation, in a line that leads to the whole of it. */
@Component({
  selector: 'tlm-estimation-details',
  imports: [AmountComponent, AnimationDirective, IconComponent, RoundButtonComponent, SpinnerComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    @if (view.shouldShowNetValue || view.shouldShowCashProceeds) {
      <button type="button" (click)="viewEstimation.emit($event)">
        <span class="figures">
          @if (view.shouldShowNetValue) {
            <span class="figure" tlmAnimation="fade">
              <span>{{ view.summary?.netValue?.name }}</span>
              <b [tlmAmount]="view.summary?.netValue"></b>
            </span>
          }
          @if (view.shouldShowCashProceeds) {
            <span class="figure" tlmAnimation="fade">
              <span>{{ view.summary?.cashProceeds?.name }}</span>
              <b [tlmAmount]="view.summary?.cashProceeds"></b>
            </span>
          }
        </span>
        <tlm-icon name="chevron-forward" />
      </button>
    } @else if (view.hasFailed) {
      <div class="state" role="status">
        <p>
          <b>{{ 'orderEntry.label.ValueEstimation' | translate }}</b>
          <span class="note">{{ 'orderEntry.label.ValueEstimationFailed' | translate }}</span>
        </p>
        <tlm-round-button
          icon="refresh"
          label="global.button.ReloadData"
          [inverted]="inverted()"
          (click)="reloadEstimation()"
        />
      </div>
    } @else if (view.isLoading) {
      <div class="state" role="status">
        <b>{{ 'orderEntry.label.ValueEstimation' | translate }}</b>
        <tlm-spinner />
      </div>
    }
  `,
  styleUrl: './estimation-details.component.css',
  host: { '[class.inverted]': 'inverted()' },
})
export class EstimationDetailsComponent {
  /** For a dark background. */
  readonly inverted = input(false);
  /**
   * Passes on the click event of the figures button; what opens is up to the parent. It can't fire
   * in the failed or loading state, as that button isn't drawn then.
   */
  readonly viewEstimation = output<Event>();

  private readonly facade = inject(EstimationDetailsFacade);
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });

  /**
   * Reachable from the failure branch of the template. The result is not awaited here: it comes
   * back through the store and changes the view state.
   */
  protected reloadEstimation(): void {
    this.facade.simulateOrderEntry();
  }
}
