import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  output,
  untracked,
  viewChild,
  viewChildren,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonKind, ButtonSize, ButtonState } from '@app/base/enums/button';
import { ButtonComponent } from '../button/button.component';

export interface ButtonListItem {
  id: string;
  label: string;
  kind?: ButtonKind;
  state?: ButtonState;
  icon?: string;
}

const FIRST_SCROLL_DELAY = 350;

/** A row of buttons that scrolls sideways and keeps the chosen one in view. */
@Component({
  selector: 'tlm-button-list',
  imports: [ButtonComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div #row class="row">
      @for (item of items(); track item.id; let index = $index) {
        <div #cell class="cell">
          <tlm-button
            [kind]="item.kind ?? kind()"
            [size]="size()"
            [icon]="item.icon"
            [iconSlot]="iconSlot()"
            [state]="item.state"
            [pressed]="activeIndex() === undefined ? null : index === activeIndex()"
            (tlmClick)="choose(index)"
            >{{ item.label | translate }}</tlm-button
          >
        </div>
      }
    </div>
  `,
  styleUrl: './button-list.component.css',
})
export class ButtonListComponent {
  readonly items = input<readonly ButtonListItem[]>([]);
  readonly kind = input<ButtonKind>(ButtonKind.LINE_MANAGER);
  readonly size = input<ButtonSize>(ButtonSize.SMALL);
  readonly iconSlot = input<'start' | 'end'>('end');
  readonly activeIndex = input<number | null>();
  readonly tlmClick = output<number>();

  private readonly row = viewChild.required<ElementRef<HTMLElement>>('row');
  private readonly cells = viewChildren<ElementRef<HTMLElement>>('cell');

  constructor() {
    let ready = false;
    let timer: ReturnType<typeof setTimeout>;
    effect(() => {
      const index = this.activeIndex();
      if (ready && index !== null && index !== undefined) {
        untracked(() => this.scrollButtonIntoView(index));
      }
    });
    afterNextRender(() => {
      ready = true;
      const index = this.activeIndex() ?? 0;
      if (index > 0) {
        timer = setTimeout(() => this.scrollButtonIntoView(index, 'auto'), FIRST_SCROLL_DELAY);
      }
    });
    inject(DestroyRef).onDestroy(() => clearTimeout(timer));
  }

  protected choose(index: number): void {
    this.tlmClick.emit(index);
    this.scrollButtonIntoView(index);
  }

  scrollButtonIntoView(index: number, behavior: ScrollBehavior = 'smooth'): void {
    const button = this.cells()[index]?.nativeElement;
    if (!button) {
      return;
    }
    const row = this.row().nativeElement;
    const { left, right, width } = button.getBoundingClientRect();
    const edges = row.getBoundingClientRect();
    const start = row.scrollLeft + left - edges.left;
    if (left < edges.left) {
      this.scroll(row, start, behavior);
    } else if (right > edges.right) {
      this.scroll(row, start + width - row.offsetWidth, behavior);
    }
  }

  private scroll(row: HTMLElement, left: number, behavior: ScrollBehavior): void {
    if (behavior === 'smooth' && row.scrollTo) {
      row.scrollTo({ left, behavior });
    } else {
      row.scrollLeft = left;
    }
  }
}
