import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  OnInit,
  signal,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { findSiblingElement } from '@app/base/helpers';
import { IconComponent } from '../icon/icon.component';
import { letKeyboardScroll } from '../view/let-keyboard-scroll';
import { VisibilityChangeDirective } from '../view/visibility-change.directive';
import { LoadingFailedComponent } from './loading-failed.component';
import type { PageViewState, SkeletonRowDef } from './page-view-state';

/** Fills the content of a page with one of four blocks: placeholders, the failure, the empty state or the data. */
@Component({
  selector: 'tlm-content-template',
  imports: [IconComponent, LoadingFailedComponent, NgTemplateOutlet, TranslatePipe, VisibilityChangeDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './content-template.component.html',
  styleUrl: './content-template.component.css',
  host: { '[class.inverted]': 'inverted()' },
})
export class ContentTemplateComponent implements OnInit {
  readonly viewState = input<PageViewState | null>();
  /** Translation key. */
  readonly pageTitle = input<string | null>();
  /** Hands the title over to the toolbar when it scrolls away. */
  readonly collapsePageTitle = input(true);
  /** Light text on a dark surface. */
  readonly inverted = input(false);
  readonly skeletonRowDefs = input<readonly SkeletonRowDef[] | null>();
  readonly skeletonSections = input<number | null>();
  /** The page shows its own picture when it has no data. */
  readonly customNoDataSection = input(false);

  protected readonly block = computed(() => {
    const { pageLoading, pageLoadingFailed, noData } = this.viewState() ?? {};
    if (pageLoading) {
      return 'loading';
    }
    if (pageLoadingFailed) {
      return 'failed';
    }
    return noData ? 'empty' : 'data';
  });
  protected readonly showsTitle = computed(() => !!this.pageTitle() && ['empty', 'data'].includes(this.block()));
  protected readonly sections = computed(() =>
    Array.from({ length: this.skeletonSections() ?? 0 }, (_, index) => index),
  );
  /** The toolbar holds its own title back while these classes say that the large one is in view. */
  protected readonly titleClasses = computed(() => (this.collapsePageTitle() ? ['large-title-shown'] : []));

  private readonly content = signal<HTMLIonContentElement | null>(null);
  protected readonly pageHeader = computed(() => {
    const content = this.content();
    return content && findSiblingElement(content, 'ion-header');
  });

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    effect(() => {
      const content = this.content();
      const viewState = this.viewState();
      if (content && viewState) {
        content.scrollY = !viewState.pageLoading;
      }
    });
  }

  ngOnInit(): void {
    // Not before: what stands in a content element is put there once the page has been built.
    const content = this.host.closest('ion-content');
    this.content.set(content);
    if (content) {
      void letKeyboardScroll(content);
    }
  }
}
