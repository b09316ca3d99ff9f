import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';

/** The status of a transaction in the server's words; what waits or has failed is marked. */
@Component({
  selector: 'tlm-transaction-status',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '{{ text() }}',
  styles: `
    :host(.pending) {
      color: var(--warning);
    }
    :host(.error) {
      color: var(--danger);
    }
    :host(:is(.pending, .error)) {
      font-weight: 600;
    }
    :host(:is(.pending, .error))::before {
      content: '';
      display: inline-block;
      width: 8px;
      height: 8px;
      margin-inline-end: 8px;
      border-radius: 50%;
      background: currentColor;
      vertical-align: 1px;
    }
  `,
  host: { '[class]': 'kind()' },
})
export class TransactionStatusComponent {
  readonly status = input<string | null>();
  readonly text = input<string | null>();

  protected readonly kind = computed(() => this.status()?.toLowerCase() ?? '');
}
