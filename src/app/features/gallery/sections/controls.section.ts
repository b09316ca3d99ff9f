/*
 * Connects a slider, segment bars and setting rows to a few signals, so that their reactions can
 * be watched. Buttons below the slider move it, toggle its failed state or shrink its list to one
 * entry, and each index it reports is added to a line of text. The segment bars share one array,
 * and the e-mail setting writes its toggle back to a signal.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { SegmentIosModeComponent } from '@app/shared/page/segment/segment-ios-mode.component';
import { SegmentTabsComponent } from '@app/shared/page/segment/segment-tabs.component';
import { SettingItemComponent } from '@app/shared/page/setting-item/setting-item.component';
import { SliderWrapperComponent } from '@app/shared/page/slider/slider-wrapper.component';

/**
 * The button for the third slide passes 2, as slides count from zero. A slide takes its failed
 * flag from the context of the template, not from the signal of the same name, which goes to the
 * wrapper.
 */
@Component({
  selector: 'tlm-controls-section',
  imports: [
    ButtonComponent,
    SegmentIosModeComponent,
    SegmentTabsComponent,
    SettingItemComponent,
    SliderWrapperComponent,
    WidgetCardComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2 class="group-title">Slider</h2>
    <ng-template #slide let-entity="entity" let-failed="failed">
      <tlm-widget-card [title]="failed ? 'Not available' : entity"><p class="T3">CHF 74.50</p></tlm-widget-card>
    </ng-template>
    <tlm-slider-wrapper
      #slider
      [content]="slide"
      [entities]="entities()"
      [loadingFailed]="failed()"
      [peekRate]="1.01"
      [spaceBetween]="8"
      (tlmSlideIndexChange)="reported.set(reported() + ' ' + $event)"
    />
    <p class="P2" role="status">Reported:{{ reported() }}</p>
    <tlm-button size="small" (tlmClick)="slider.setSlideIndex(2)">Third slide</tlm-button>
    <tlm-button size="small" (tlmClick)="failed.set(!failed())">Failed</tlm-button>
    <tlm-button size="small" (tlmClick)="entities.set(['Norvane ADR'])">One slide</tlm-button>
    <h2 class="group-title">Segments</h2>
    <tlm-segment-ios-mode [segmentEntries]="segments" />
    <tlm-segment-tabs [segmentEntries]="segments" [selectedSegmentEntry]="segments[1]" />
    <div class="plan-colour"><tlm-segment-tabs [segmentEntries]="segments" [inverted]="true" /></div>
    <h2 class="group-title">Settings</h2>
    <div class="rows">
      <tlm-setting-item
        icon="language-outline"
        label="Language"
        [values]="['English', 'Formats of the United Kingdom']"
      />
      <tlm-setting-item
        icon="globe-outline"
        label="Currency"
        description="Amounts are <b>converted</b> every evening."
      />
      <tlm-setting-item
        icon="notifications-outline"
        label="Send me e-mails"
        [toggle]="true"
        [checked]="checked()"
        (tlmToggleChange)="checked.set($event.detail.checked)"
      />
    </div>
  `,
  styles: `
    .plan-colour {
      margin-inline: calc(-1 * var(--inset));
      padding-inline: var(--inset);
      background: var(--plan);
    }
  `,
})
export class ControlsSection {
  /**
   * The 'One slide' button replaces all three entries, and no button brings them back.
   */
  protected readonly entities = signal(['Norvane registered share', 'Norvane ADR', 'Norvane bond']);
  protected readonly failed = signal(false);
  /**
   * Each report is appended with a blank before it: index 1 and then 2 give 'Reported: 1 2', so a
   * repeated or skipped report can be seen.
   */
  protected readonly reported = signal('');
  protected readonly checked = signal(true);
  /**
   * One of the tab bars gets the second entry, 'By type', as its selection. It is the same object
   * as in the list, so even a comparison by identity finds it.
   */
  protected readonly segments = [
    { value: 'a', label: 'By value' },
    { value: 'b', label: 'By type' },
    { value: 'c', label: 'By year' },
  ];
}
