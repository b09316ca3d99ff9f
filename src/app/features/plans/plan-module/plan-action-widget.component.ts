import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { DynamicForm } from '@app/interaction/server-form';
import type { PlanActionEvent } from '@app/store/plan-summary/plan-summary';
import { WidgetCardButtonArea, WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { DynamicFormComponent } from '@app/shared/server-form/dynamic-form.component';
import type { PlanEventAction } from './plan-module.facade';

/** Something that the participant can do about the plan now. */
@Component({
  selector: 'tlm-plan-action-widget',
  imports: [DynamicFormComponent, IconComponent, InnerHTMLDirective, TranslatePipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (event(); as event) {
      <tlm-widget-card [buttonArea]="buttonArea()" (tlmClick)="open()">
        <div header class="content">
          <tlm-icon name="assets/icons/info-banner-icon.svg" />
          <div class="texts">
            @if (event.title; as title) {
              <h3>{{ title | translate }}</h3>
            }
            @if (event.description; as description) {
              <div class="V2" [tlmInnerHTML]="description | translate"></div>
            }
            @if (form(); as form) {
              <tlm-dynamic-form [form]="form" [readonly]="true" [options]="{ textClasses: 'V2' }" />
            }
          </div>
        </div>
      </tlm-widget-card>
    }
  `,
  styles: `
    :host {
      display: block;
      --card-header-padding: 16px;
    }
    :host + :host {
      margin-block-start: 12px;
    }
    .content {
      display: flex;
      gap: 12px;
    }
    tlm-icon {
      --icon-size: 32px;
      flex: none;
      color: var(--info);
    }
    .texts {
      min-width: 0;
      overflow-wrap: break-word;
    }
    h3 {
      font-size: 0.8125rem;
      line-height: 1.25rem;
      font-weight: 700;
      letter-spacing: 0.05em;
      text-transform: uppercase;
    }
  `,
})
export class PlanActionWidgetComponent {
  readonly event = input<PlanActionEvent | null>();
  readonly tlmClick = output<PlanEventAction>();

  protected readonly form = computed(() => this.event()?.descriptionForm as DynamicForm | undefined);
  private readonly firstAction = computed(() => this.event()?.actions?.[0]);
  protected readonly buttonArea = computed(() =>
    this.firstAction() ? WidgetCardButtonArea.FULL : WidgetCardButtonArea.NONE,
  );

  protected open(): void {
    const action = this.firstAction();
    if (action) {
      this.tlmClick.emit(action);
    }
  }
}
