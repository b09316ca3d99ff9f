import { ChangeDetectionStrategy, Component, computed, linkedSignal, viewChildren } from '@angular/core';
import { AnimationTrigger } from '../animations/animation-trigger';
import { AnimationDirective } from '../animations/animation.directive';
import { ListPart } from './list-part';
import { LongListBlockComponent, rowsOfBlock } from './long-list-block.component';
import { RowsInView } from './rows-in-view';

export const rowsOfSection = 12;
const noAnimation = new AnimationTrigger('none', {});

/** The blocks of a long list that lie together. Far from the view they are gone too: even empty ones cost each frame. */
@Component({
  selector: 'tlm-long-list-section',
  imports: [AnimationDirective, LongListBlockComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (isShown()) {
      @for (firstRow of blocks(); track firstRow) {
        <tlm-long-list-block
          [tlmAnimation]="animation()"
          [items]="items()"
          [firstRow]="firstRow"
          [itemTemplate]="itemTemplate()"
          [rowHeight]="rowHeight()"
          [drawnHeight]="heights.get(firstRow) ?? null"
          (drawnHeightChange)="heights.set(firstRow, $event)"
        />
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
export class LongListSectionComponent extends ListPart {
  readonly margin = 2400;

  protected readonly heights = new Map<number, number | null>();
  private readonly endRow = computed(() => Math.min(this.firstRow() + rowsOfSection, this.items().length));
  /** Counts for the rows that were drawn, not for others that join them. */
  readonly drawnHeight = linkedSignal<number, number | null>({ source: this.endRow, computation: () => null });
  protected readonly blocks = computed(() => rowsInSteps(this.firstRow(), this.endRow(), rowsOfBlock));
  protected readonly height = computed(
    () => this.drawnHeight() ?? (this.endRow() - this.firstRow()) * this.rowHeight(),
  );
  /** Blocks that come and go with the view do so unseen. */
  protected readonly animation = computed(() => (this.items().length > RowsInView.fewRows ? noAnimation : 'fade'));

  private readonly blockComponents = viewChildren(LongListBlockComponent);

  /** The block that holds a row, once the section is shown. */
  findBlock(row: number): HTMLElement | undefined {
    return this.blockComponents()[Math.floor((row - this.firstRow()) / rowsOfBlock)]?.element;
  }
}

export function rowsInSteps(start: number, end: number, step: number): number[] {
  return Array.from({ length: Math.ceil((end - start) / step) }, (_, index) => start + index * step);
}
