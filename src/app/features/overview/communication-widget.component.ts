import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  input,
  output,
  untracked,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonKind } from '@app/base/enums/button';
import type { Communication } from '@app/store/communications/communications.state';
import { AnimationDirective } from '@app/shared/page/animations/animation.directive';
import { ButtonListComponent, type ButtonListItem } from '@app/shared/page/button-list/button-list.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { ReplaceTagsPipe } from '@app/shared/page/pipes/replace-tags.pipe';
import { SliderWrapperComponent } from '@app/shared/page/slider/slider-wrapper.component';

/** Tags whose removal would join the words around them. */
const LINE_END = /<(br|\/(p|div|li|td|h[1-6]))\b/gi;

/** The company's messages, one at a time; they can be put away once all are read. */
@Component({
  selector: 'tlm-communication-widget',
  imports: [AnimationDirective, ButtonComponent, ButtonListComponent, SliderWrapperComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div class="card">
      @if (items().length > 1) {
        <tlm-button-list
          [class.pair]="items().length === 2"
          [items]="items()"
          [activeIndex]="activeIndex()"
          (tlmClick)="tlmItemSelect.emit($event)"
        />
      }
      <tlm-slider-wrapper
        pager="none"
        [spaceBetween]="40"
        [content]="slide"
        [entities]="items()"
        (tlmSlideIndexChange)="tlmItemSelect.emit($event)"
        (tlmSliderUpdate)="showActiveItem()"
      />
      <ng-template #slide let-item="entity">
        <h2 class="T5">{{ item.label }}</h2>
      </ng-template>
      <div class="actions">
        @if (active(); as communication) {
          @if (communication.actionUrl) {
            <tlm-button
              class="action"
              kind="worker"
              icon="chevron-forward"
              tlmAnimation="fade"
              (tlmClick)="tlmActionClick.emit(communication)"
              >{{ communication.actionText ?? '' | translate }}</tlm-button
            >
          }
        }
        @if (isAllRead()) {
          <tlm-button
            class="hide"
            kind="worker"
            icon="chevron-up"
            iconSlot="start"
            tlmAnimation="fade"
            (tlmClick)="tlmClose.emit()"
            >{{ 'communications.button.Hide' | translate }}</tlm-button
          >
        }
      </div>
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    .card {
      overflow: hidden;
      padding: 16px 20px 4px;
    }
    /* The whole message stands below its button. */
    tlm-button-list {
      --label-lines: nowrap;
      --button-list-button-width: 60%;
      margin-block-end: 12px;
    }
    /* Two stand side by side; half of the gap between them, and the space around a button. */
    .pair {
      --button-list-button-width: calc(50% - 4px + 32px);
    }
    @container app (width < 28ch) {
      .pair {
        --button-list-button-width: 85%;
      }
    }
    .action {
      --worker-color: var(--accent);
    }
    h2 {
      overflow-wrap: break-word;
    }
    .actions {
      display: flex;
      flex-wrap: wrap;
      column-gap: 16px;
      min-height: 12px;
    }
    .actions tlm-button {
      max-width: 100%;
    }
    .hide {
      margin-inline-start: auto;
    }
  `,
})
export class CommunicationWidgetComponent {
  readonly communications = input<readonly Communication[]>([]);
  readonly activeIndex = input<number | null>();
  readonly tlmItemSelect = output<number>();
  readonly tlmClose = output<void>();
  readonly tlmActionClick = output<Communication>();

  protected readonly items = computed<ButtonListItem[]>(() =>
    this.communications().map(({ message, read }, index) => ({
      id: String(index),
      label: plainText(this.replaceTags.transform(message?.replace(LINE_END, ' $&'))),
      kind: index === this.activeIndex() ? ButtonKind.DIRECTOR : read ? ButtonKind.MANAGER : ButtonKind.LINE_MANAGER,
    })),
  );
  protected readonly active = computed<Communication | undefined>(
    () => this.communications()[this.activeIndex() ?? -1],
  );
  protected readonly isAllRead = computed(() => this.communications().every(({ read }) => read));

  private readonly replaceTags = new ReplaceTagsPipe();
  private readonly slider = viewChild(SliderWrapperComponent);

  constructor() {
    effect(() => {
      this.items();
      untracked(() => this.showActiveItem());
    });
    // The message that is seen first is one that was read.
    afterNextRender(() => {
      if (this.items().length) {
        this.tlmItemSelect.emit(this.activeIndex() ?? 0);
      }
    });
  }

  protected showActiveItem(): void {
    const [slider, index] = [this.slider(), this.activeIndex()];
    if (slider && index !== null && index !== undefined && slider.activeIndex() !== index) {
      slider.setSlideIndex(index);
    }
  }
}

/** Without its tags a message still writes some of its characters as HTML does, such as "&amp;". */
function plainText(html: string): string {
  return new DOMParser().parseFromString(html, 'text/html').body.textContent.trim();
}
