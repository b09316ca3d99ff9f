import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  input,
  type TemplateRef,
  viewChildren,
} from '@angular/core';
import { LongListSectionComponent, rowsInSteps, rowsOfSection } from './long-list-section.component';
import { RowsInView } from './rows-in-view';

/**
 * A list of any length whose rows are as tall as their content. Up to a hundred rows just stand there; of a longer list
 * only those in view and some around them exist.
 */
@Component({
  selector: 'tlm-long-list',
  imports: [LongListSectionComponent],
  providers: [RowsInView],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (firstRow of sections(); track firstRow) {
      <tlm-long-list-section
        [items]="items()"
        [firstRow]="firstRow"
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

  protected readonly sections = computed(() => rowsInSteps(0, this.items().length, rowsOfSection));

  private readonly sectionComponents = viewChildren(LongListSectionComponent);
  private readonly injector = inject(Injector);

  constructor() {
    const rowsInView = inject(RowsInView);
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    inject(DestroyRef).onDestroy(() => rowsInView.stop());
    afterNextRender(() => void rowsInView.start(host));
  }

  /** Scrolls to a row, whether it exists at the moment or not. */
  showRow(row: number): void {
    const section = this.sectionComponents()[Math.floor(row / rowsOfSection)];
    section?.isShown.set(true);
    afterNextRender(() => section?.findBlock(row)?.scrollIntoView({ block: 'center' }), { injector: this.injector });
  }
}
