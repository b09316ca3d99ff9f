import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { tableOf } from '@app/base/types';
import { HistoryFeedbackIcon, type HistoryRow } from '@app/store/transaction-details/history-rows';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

const pictures: Record<string, string> = tableOf({
  [HistoryFeedbackIcon.SUCCESS]: 'checkmark-circle-outline',
  [HistoryFeedbackIcon.WARNING]: 'alert-circle',
  [HistoryFeedbackIcon.SUCCESS_COMPLETE]: 'checkmark-circle',
});

/** One event of a payment or transfer: how it went, what it was and when. */
@Component({
  selector: 'tlm-transaction-record-history-item',
  imports: [FormattedPipe, IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (picture(); as picture) {
      <tlm-icon [class]="item().icon" [name]="picture" />
    }
    <span class="texts">
      @if (item().title; as title) {
        <span class="title">{{ title | translate }}</span>
      }
      @if (item().value; as value) {
        <span class="P2">{{ value | formatted }}</span>
      }
    </span>
  `,
  styles: `
    :host {
      display: flex;
      flex: 1;
      align-items: center;
      gap: 12px;
      min-width: 0;
    }
    .texts {
      display: flex;
      flex-direction: column;
      min-width: 0;
      overflow-wrap: anywhere;
    }
    .title {
      font-weight: 600;
    }
    tlm-icon {
      color: var(--success-icon, var(--success));
    }
    .feedback-warning {
      color: var(--warning-icon, var(--warning));
    }
  `,
})
export class TransactionRecordHistoryItemComponent {
  readonly item = input.required<HistoryRow>();

  protected readonly picture = computed(() => pictures[this.item().icon ?? '']);
}
