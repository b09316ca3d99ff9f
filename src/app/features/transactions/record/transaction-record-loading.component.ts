import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Stands in for the record while it is on its way. */
@Component({
  selector: 'tlm-transaction-record-loading',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div class="skeleton title" style="width: 65%"></div>
    <div class="skeleton" style="width: 30%"></div>
    <div class="skeleton block" style="flex-grow: 0.25"></div>
    <div class="skeleton block" style="flex-grow: 0.7"></div>
    <div class="skeleton block" style="flex-grow: 0.4"></div>
    @for (pair of [1, 2, 3]; track pair) {
      <div class="pair">
        <div class="skeleton" style="width: 30%"></div>
        <div class="skeleton" style="width: 40%"></div>
      </div>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: 1;
      flex-direction: column;
      gap: 12px;
      padding-block-end: 16px;
    }
    .skeleton {
      flex: none;
      height: 1.25rem;
    }
    .title {
      height: 2.5rem;
    }
    .block {
      flex: 0 1 0;
      height: auto;
      border-radius: var(--r-card);
    }
    .pair {
      display: flex;
      justify-content: space-between;
    }
  `,
})
export class TransactionRecordLoadingComponent {}
