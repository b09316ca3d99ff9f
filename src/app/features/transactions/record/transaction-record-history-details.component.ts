import { ChangeDetectionStrategy, Component, inject, Injectable, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { createModelSelector, Store } from '@ngxs/store';
import type { HistoryRow } from '@app/store/transaction-details/history-rows';
import { TransactionDetailsSelectHistory } from '@app/store/transaction-details/transaction-details.actions';
import { TransactionDetailsSelectors } from '@app/store/transaction-details/transaction-details.selectors';
import type { DistributionType } from '@app/store/transaction-details/transaction-details.types';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { SegmentIosModeComponent } from '@app/shared/page/segment/segment-ios-mode.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { TransactionRecordHistoryItemComponent } from './transaction-record-history-item.component';

const getViewState = createModelSelector({
  history: TransactionDetailsSelectors.getSelectedHistory,
  type: TransactionDetailsSelectors.getSelectedHistoryTypeSegmentModal,
  segmentEntries: TransactionDetailsSelectors.getSegmentEntries,
});

@Injectable({ providedIn: 'root' })
export class TransactionRecordHistoryDetailsFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);

  setSelectedHistory(type: DistributionType): void {
    this.store.dispatch(new TransactionDetailsSelectHistory(type));
  }
}

@Component({
  selector: 'tlm-transaction-record-history-item-info',
  imports: [FormattedPipe, InnerHTMLDirective, TransactionRecordHistoryItemComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-transaction-record-history-item [item]="item()" />
    @for (detail of item().details; track $index) {
      <div class="line">
        @if (detail.label; as label) {
          <span>{{ label | translate }}</span>
        }
        @if (detail.value; as value) {
          <span [tlmInnerHTML]="value | formatted"></span>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
      padding-block: 16px;
      --line-label: var(--on-dark-muted);
    }
    .line {
      margin-block-start: 8px;
      font-size: 0.9375rem;
    }
    .line > :only-child {
      flex: 1;
      margin: 0;
      text-align: start;
    }
  `,
})
export class TransactionRecordHistoryItemInfoComponent {
  readonly item = input.required<HistoryRow>();
}

/** The whole way of the money or of the shares to the participant. */
@Component({
  selector: 'tlm-transaction-record-history-details',
  imports: [
    ContentTemplateComponent,
    HeaderTemplateComponent,
    IonContent,
    IonHeader,
    SegmentIosModeComponent,
    TransactionRecordHistoryItemInfoComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    <ion-header>
      <tlm-header-template pageTitle="transactions.title.History" isHeading [canGoBack]="true" />
    </ion-header>
    <ion-content>
      <tlm-content-template [inverted]="true" [viewState]="{}">
        @if (view.segmentEntries.length > 1) {
          <tlm-segment-ios-mode
            [segmentEntries]="view.segmentEntries"
            [selectedEntry]="view.type"
            (tlmChange)="onChangeTab($event.detail.value)"
          />
        }
        <ul>
          @for (entry of view.history; track $index) {
            <li><tlm-transaction-record-history-item-info [item]="entry" /></li>
          }
        </ul>
      </tlm-content-template>
    </ion-content>
  `,
  styles: `
    ion-content {
      --background: var(--ink);
      --padding-top: 16px;
      --muted: var(--on-dark-muted);
      --success-icon: var(--on-dark);
      --warning-icon: #f5b971;
      --focus: var(--accent-on-ink);
      --link: var(--accent-on-ink);
    }
    tlm-segment-ios-mode {
      --ink: var(--on-dark);
    }
    li + li {
      border-block-start: 0.5px solid rgba(255, 255, 255, 0.24);
    }
  `,
})
export class TransactionRecordHistoryDetailsComponent {
  private readonly facade = inject(TransactionRecordHistoryDetailsFacade);

  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });

  protected onChangeTab(type: unknown): void {
    this.facade.setSelectedHistory(type as DistributionType);
  }
}
