import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  linkedSignal,
  type TemplateRef,
  viewChildren,
} from '@angular/core';
import { AnimationTrigger } from '../animations/animation-trigger';
import { AnimationDirective } from '../animations/animation.directive';
import { LongListBlockComponent } from './long-list-block.component';
import { RowsInView } from './rows-in-view';

const noAnimation = new AnimationTrigger('none', {});

/**
 * A list of any length whose rows are as tall as their content. Up to a hundred rows just stand there; of a longer list
 * only those in view and some around them exist.
 */
@Component({
  selector: 'tlm-long-list',
  imports: [AnimationDirective, LongListBlockComponent],
  providers: [RowsInView],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (block of blocks(); track block) {
      <tlm-long-list-block
        [tlmAnimation]="animation()"
        [items]="items()"
        [position]="block"
        [itemTemplate]="itemTemplate()"
        [rowHeight]="rowHeight()"
      />
    }
  `,
  styles: ':host { display: block; }',
})
export class LongListComponent<T = unknown> {
  readonly items = input.required<readonly T[]>();
  readonly itemTemplate = input.required<TemplateRef<{ $implicit: T }>>();
  /** About how tall a row is; counts until it has been drawn. */
  readonly rowHeight = input.required<number>();

  protected readonly blocks = computed(() =>
    Array.from({ length: Math.ceil(this.items().length / RowsInView.blockSize) }, (_, block) => block),
  );

  private readonly blockComponents = viewChildren(LongListBlockComponent);

  private readonly addedRows = linkedSignal<number, number>({
    source: () => this.items().length,
    computation: (count, previous) => count - (previous?.source ?? 0),
  });
  /** Hundreds of animations at once would hold up the page. */
  protected readonly animation = computed(() => (this.addedRows() > RowsInView.fewRows ? noAnimation : 'fade'));

  constructor() {
    const rowsInView = inject(RowsInView);
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    inject(DestroyRef).onDestroy(() => rowsInView.stop());
    afterNextRender(() => void rowsInView.start(host));
  }

  /** Scrolls to a row, whether it exists at the moment or not. */
  showRow(position: number): void {
    this.blockComponents()[Math.floor(position / RowsInView.blockSize)]?.element.scrollIntoView({ block: 'center' });
  }
}
