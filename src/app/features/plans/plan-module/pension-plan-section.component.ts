/*
 * Puts together the name, strategy, performance, actions and action events of a pension plan from
 * one view state, leaving out the parts for which there is no data. Clicks on events go to the
 * parent, while the sheets for the performance range and for switching the strategy are opened
 * here through ModalService. Neither method waits for the outcome of its sheet, so a change made
 * there shows up only through a new view state.
 */
import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ModalService } from '@app/interaction/modal/modal.service';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { PensionPlanPerformanceWidgetComponent } from './pension-plan-performance-widget.component';
import { PensionPlanStrategyWidgetComponent } from './pension-plan-strategy-widget.component';
import { PlanActionWidgetComponent } from './plan-action-widget.component';
import type { PlanEventAction, PlanModuleViewState } from './plan-module.facade';

/** The top of the page of a pension plan: its strategy and how that performs. */
@Component({
  selector: 'tlm-pension-plan-section',
  imports: [
    ButtonComponent,
    PensionPlanPerformanceWidgetComponent,
    PensionPlanStrategyWidgetComponent,
    PlanActionWidgetComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    @let details = view.planDetails;
    <h1 class="T1">{{ (details?.name ?? '') && (details?.name ?? '' | translate) }}</h1>
    <h2 class="section-title">{{ 'planDetails.label.CurrentStrategy' | translate }}</h2>
    @if (view.planPerformanceEntry; as entry) {
      <tlm-pension-plan-strategy-widget [entry]="entry" />
    }
    @if (view.selectedPerformanceRange; as range) {
      <tlm-pension-plan-performance-widget [performanceRange]="range" (tlmEditClick)="onEditClick()" />
    }
    @for (action of details?.planActions; track $index) {
      @if (action) {
        <tlm-button kind="worker" icon="chevron-forward" [inverted]="true" (tlmClick)="onSwitchClick(action.title)">{{
          action.title
        }}</tlm-button>
      }
    }
    @if (view.planActionEvents?.length) {
      <h2 class="section-title">{{ 'planDetails.label.PlanActions' | translate }}</h2>
      @for (event of view.planActionEvents; track $index) {
        <tlm-plan-action-widget [event]="event" (tlmClick)="tlmPlanEventClick.emit($event)" />
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }
    h1 {
      padding-block: 4px 0;
      overflow-wrap: break-word;
    }
    tlm-pension-plan-performance-widget {
      margin-block-start: 12px;
    }
    tlm-button {
      display: block;
      width: max-content;
      max-width: 100%;
      margin-block-start: 12px;
    }
  `,
})
export class PensionPlanSectionComponent {
  /**
   * The name of the plan goes through translation unless it is empty, whereas the titles of the
   * plan actions are shown as they come.
   */
  readonly viewState = input.required<PlanModuleViewState>();
  readonly tlmPlanEventClick = output<PlanEventAction>();

  private readonly modalService = inject(ModalService);

  protected onEditClick(): void {
    // No properties are passed, so the sheet has to find the current range by itself. The void
    // marks the result as deliberately not awaited.
    void this.modalService.openModalPage({ page: 'PerformanceRange', mode: 'sheet' });
  }

  /**
   * Takes the title of the clicked action, as several actions may be listed and the sheet is
   * headed by the chosen one.
   */
  protected onSwitchClick(title?: string | null): void {
    // Read at the time of the click, so the sheet gets the entry of that moment and does not
    // follow later view states.
    const entry = this.viewState().planPerformanceEntry;
    // The property names match the inputs of PensionSwitchStrategyComponent, so a renamed input
    // has to be renamed here too. Without an entry both details are undefined, which that
    // component treats as empty lists.
    void this.modalService.openModalPage({
      page: 'PensionPlanSwitchStrategy',
      mode: 'sheet',
      componentProps: { title, disclaimerDetails: entry?.disclaimerDetails, electionDetails: entry?.details },
    });
  }
}
