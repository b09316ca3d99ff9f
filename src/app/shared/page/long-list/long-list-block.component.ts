import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  model,
  type OnInit,
  signal,
  type TemplateRef,
} from '@angular/core';
import { type ListPart, RowsInView } from './rows-in-view';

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
      contain: layout style;
    }
  `,
})
export class LongListBlockComponent implements OnInit, ListPart {
  readonly items = input.required<readonly unknown[]>();
  readonly firstRow = input.required<number>();
  readonly itemTemplate = input.required<TemplateRef<unknown>>();
  readonly rowHeight = input.required<number>();
  /** Its section keeps it: a block goes when its section does. */
  readonly drawnHeight = model.required<number | null>();

  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly isShown = signal(false);
  readonly margin = 800;

  protected readonly rows = computed(() => this.items().slice(this.firstRow(), this.firstRow() + rowsOfBlock), {
    equal: (one, other) => one.length === other.length && one.every((item, index) => item === other[index]),
  });
  protected readonly height = computed(() => this.drawnHeight() ?? this.rows().length * this.rowHeight());

  private readonly rowsInView = inject(RowsInView);

  constructor() {
    inject(DestroyRef).onDestroy(() => this.rowsInView.remove(this));
  }

  ngOnInit(): void {
    this.rowsInView.add(this, this.firstRow());
  }
}
