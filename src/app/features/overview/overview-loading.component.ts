import { ChangeDetectionStrategy, Component } from '@angular/core';
import { RotatingMessagesComponent } from '@app/shared/page/time/rotating-messages.component';

/** Stands in the places of the total and the cards while they are on their way. */
@Component({
  selector: 'tlm-overview-loading',
  imports: [RotatingMessagesComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-rotating-messages [messages]="loadingMessages" />
    <div class="skeleton small-line"></div>
    <div class="skeleton large-line"></div>
    <div class="skeleton block"></div>
    <div class="skeleton block low"></div>
    <div class="skeleton block"></div>
  `,
  styles: `
    :host {
      display: block;
      margin-block-start: 60px;
    }
    .small-line,
    .large-line {
      width: 60%;
      height: 20px;
      margin-block: 20px 12px;
    }
    .large-line {
      height: 40px;
      margin-block: 0 28px;
    }
    .block {
      height: 208px;
      margin-block-end: 16px;
      border-radius: var(--r-card);
    }
    .low {
      height: 112px;
    }
  `,
})
export class OverviewLoadingComponent {
  protected readonly loadingMessages = [1, 2, 3, 4].map((number) => `portfolioSummary.info.LoadingTitle_${number}`);
}
