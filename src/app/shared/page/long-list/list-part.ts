import {
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  input,
  type OnInit,
  signal,
  type TemplateRef,
  type WritableSignal,
} from '@angular/core';
import { RowsInView } from './rows-in-view';

/** A piece of a long list, whose content exists only near the view. */
@Directive()
export abstract class ListPart implements OnInit {
  readonly items = input.required<readonly unknown[]>();
  readonly firstRow = input.required<number>();
  readonly itemTemplate = input.required<TemplateRef<unknown>>();
  readonly rowHeight = input.required<number>();

  /** What the content took when it was last there. */
  abstract readonly drawnHeight: WritableSignal<number | null>;
  /** So many pixels above and below the view the content is there already when it comes into it. */
  abstract readonly margin: number;

  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly isShown = signal(false);

  private readonly rowsInView = inject(RowsInView);

  constructor() {
    inject(DestroyRef).onDestroy(() => this.rowsInView.remove(this));
  }

  ngOnInit(): void {
    this.rowsInView.add(this);
  }
}
