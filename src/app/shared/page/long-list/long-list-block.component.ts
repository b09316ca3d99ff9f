import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, model } from '@angular/core';
import { ListPart } from './list-part';

export const rowsOfBlock = 2;

/**
 * A few rows of a long list, or the empty place that they leave. The host has no bindings: the list's own view would
 * listen to every block, and look at all of them whenever one changes.
 */
@Component({
  selector: 'tlm-long-list-block',
  imports: [NgTemplateOutlet],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (isShown()) {
      @for (item of rows(); track $index) {
        <ng-container [ngTemplateOutlet]="itemTemplate()" [ngTemplateOutletContext]="{ $implicit: item }" />
      }
    } @else {
      <div [style.height.px]="height()"></div>
    }
  `,
  styles: `
    :host {
      display: block;
      contain: var(--rows-containment, layout style);
    }
  `,
})
export class LongListBlockComponent extends ListPart {
  /** Its section keeps it: a block goes when its section does. */
  readonly drawnHeight = model.required<number | null>();

  readonly margin = 800;

  protected readonly rows = computed(() => this.items().slice(this.firstRow(), this.firstRow() + rowsOfBlock), {
    equal: (one, other) => one.length === other.length && one.every((item, index) => item === other[index]),
  });
  protected readonly height = computed(() => this.drawnHeight() ?? this.rows().length * this.rowHeight());
}
