import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { JointHolderRegistrationDetails } from '@app/store/joint-holder/joint-holder-details.state';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';

/** The card of who holds the shares together with the participant. */
@Component({
  selector: 'tlm-joint-holder-widget',
  imports: [WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-widget-card buttonArea="none">
      <div class="P1">{{ title() }}</div>
      <div class="P2">{{ jointHolderDetails()?.changeDetailsInstructions }}</div>
    </tlm-widget-card>
  `,
})
export class JointHolderWidgetComponent {
  readonly jointHolderDetails = input<JointHolderRegistrationDetails | null>();
  readonly jointHolderFullName = input<string | null>();

  protected readonly title = computed(() =>
    [this.jointHolderFullName(), this.jointHolderDetails()?.registrationType].filter(Boolean).join(', '),
  );
}
