import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonComponent } from '../button/button.component';
import { WidgetCardComponent } from './widget-card.component';

export const UserSurveyDisplayMode = { Default: 'default', Prominent: 'prominent', Minimal: 'minimal' } as const;
export type UserSurveyDisplayMode = (typeof UserSurveyDisplayMode)[keyof typeof UserSurveyDisplayMode];

/** Asks the participant for an opinion of the app. */
@Component({
  selector: 'tlm-user-survey-widget',
  imports: [ButtonComponent, NgTemplateOutlet, TranslatePipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ng-template #panel>
      <h2 class="T5">{{ title() | translate }}</h2>
      <p class="P2">{{ subtitle() | translate }}</p>
      <tlm-button kind="worker" size="small" (tlmClick)="tlmRequestFeedback.emit()">{{
        feedbackLabel() | translate
      }}</tlm-button>
    </ng-template>
    @if (displayMode() === 'prominent') {
      <tlm-widget-card><ng-container [ngTemplateOutlet]="panel" /></tlm-widget-card>
    } @else {
      <ng-container [ngTemplateOutlet]="panel" />
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class UserSurveyWidgetComponent {
  readonly displayMode = input<UserSurveyDisplayMode>(UserSurveyDisplayMode.Default);
  /** The texts are translation keys. */
  readonly title = input('userSurvey.title.HelpUsImprove');
  readonly subtitle = input('userSurvey.text.ShareFeedback');
  readonly feedbackLabel = input('userSurvey.button.GiveFeedback');
  readonly tlmRequestFeedback = output<void>();
}
