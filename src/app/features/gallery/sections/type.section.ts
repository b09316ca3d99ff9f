/*
 * Lets the text classes, the plan colours and the lines with an amount be compared by eye. Each
 * name in `classes` is used both as the class of a paragraph and as its text, and each number in
 * `plans` is joined to a class from `plan1` to `plan10`. The two lines at the end set a short
 * label and a long one against amounts of different length.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { francs } from './table-rows';

@Component({
  selector: 'tlm-type-section',
  imports: [AmountComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (name of classes; track name) {
      <p [class]="name">{{ name }} CHF 64'815.00</p>
    }
    <div class="dark on-dark">
      <p class="P1">On ink</p>
      <p class="R-P3">R-P3 description on a dark surface</p>
      <a href="/gallery">A link</a>
    </div>
    <h2 class="section-title">Plans</h2>
    <div class="plans">
      @for (plan of plans; track plan) {
        <div class="plan" [class]="'plan' + plan">Plan {{ plan }}</div>
      }
    </div>
    <h2 class="section-title">Lines</h2>
    <div class="card lines">
      <div class="line"><span>Gross value</span><span [tlmAmount]="francs(8940)"></span></div>
      <div class="line">
        <span>A long label that leaves no room for its value beside it</span
        ><span [tlmAmount]="francs(1234567.89)"></span>
      </div>
    </div>
  `,
  styles: `
    .dark {
      margin-block: 16px;
      padding: 16px;
      border-radius: var(--r-card);
      background: var(--ink);
    }
    .plans {
      display: grid;
      gap: 8px;
      grid-template-columns: repeat(auto-fill, minmax(9rem, 1fr));
    }
    .plan {
      padding: 12px 16px;
      border-radius: var(--r-card);
      background: var(--plan);
      color: var(--on-dark);
    }
    .lines {
      padding: 16px 20px;
    }
  `,
})
export class TypeSection {
  /**
   * A template reaches only members of its class, so the imported function is made one here.
   */
  protected readonly francs = francs;
  /**
   * The names are also the track keys, so none may occur twice. A name without a style of its own
   * would still be listed, just in the inherited type.
   */
  protected readonly classes = [
    ...['F1', 'T1', 'T2', 'T3', 'T4', 'T5', 'P1', 'P2', 'P3', 'L2', 'L5', 'L6', 'V2', 'B1', 'B3', 'B5'],
  ];
  protected readonly plans = Array.from({ length: 10 }, (_, index) => index + 1);
}
