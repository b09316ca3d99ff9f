/*
 * Plays the loading of a page with a timer, so that a slider and a table can be seen going through
 * it. The constructor and the Reload button both call `load()`, which raises `isLoading`, empties
 * the entities and brings both back when the time is over. The table keeps the same rows
 * throughout, so only the slider gets new content.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { SliderWrapperComponent } from '@app/shared/page/slider/slider-wrapper.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { TableViewComponent } from '@app/shared/table/table-view.component';
import { tableRows } from './table-rows';

/**
 * In milliseconds, as `setTimeout` takes it.
 */
const loadingTime = 1000;

/** What a page shows is made while it still loads, and goes out of sight whenever it loads again. */
@Component({
  selector: 'tlm-reload-section',
  imports: [ButtonComponent, ContentTemplateComponent, SliderWrapperComponent, TableViewComponent, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-button size="small" (tlmClick)="load()">Reload</tlm-button>
    <tlm-content-template [viewState]="{ pageLoading: isLoading() }">
      <ng-template #slide let-entity="entity">
        <tlm-widget-card [title]="entity" />
      </ng-template>
      <tlm-slider-wrapper #slider [content]="slide" [entities]="entities()" />
      <tlm-button size="small" (tlmClick)="slider.setSlideIndex(2)">Third slide</tlm-button>
      <tlm-table-view tableLabel="Transactions" [items]="rows" [mainValueIndex]="1" />
    </tlm-content-template>
  `,
})
export class ReloadSection {
  /**
   * The false is replaced at once, because the constructor starts the first load.
   */
  protected readonly isLoading = signal(false);
  protected readonly entities = signal<string[]>([]);
  /**
   * Five rows, with 2, 3, 4, 5 and again 2 entries.
   */
  protected readonly rows = tableRows(5);

  constructor() {
    this.load();
  }

  protected load(): void {
    this.isLoading.set(true);
    // Emptied at the start, so the slider has to cope with a list that shrinks to nothing and
    // grows again.
    this.entities.set([]);
    setTimeout(() => {
      // Both signals change in the same callback, so the names are there when the loading state
      // ends. The template's button asks for slide 2, which is the third name when counted from 0.
      this.entities.set(['Norvane registered share', 'Norvane ADR', 'Norvane bond']);
      this.isLoading.set(false);
    }, loadingTime);
  }
}
