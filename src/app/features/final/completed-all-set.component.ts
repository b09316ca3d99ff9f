import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { ViewDidEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { FinalStep } from '@app/store/final/final-flow.state';
import { VectorAnimationComponent } from '@app/shared/page/animations/vector-animation.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

const showingTime = 2000;

/** Everything is done: the app opens by itself. */
@Component({
  selector: 'tlm-completed-all-set',
  imports: [FlowStepComponent, TranslatePipe, VectorAnimationComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" />
    <ng-template #header>
      <div class="all-set">
        <tlm-vector-animation path="assets/animations/success.json" />
        <h1 class="T2">{{ 'onboarding.text.Final' | translate }}</h1>
      </div>
    </ng-template>
  `,
  styles: `
    .all-set {
      padding-block-start: 15vh;
      text-align: center;
    }
    tlm-vector-animation {
      max-width: min(240px, 85vh);
      /* Keeps its place until the animation is there. */
      aspect-ratio: 1;
      margin: 0 auto 24px;
    }
  `,
})
export class CompletedAllSetComponent implements ViewDidEnter {
  private readonly flowFacade = inject(FlowFacade);
  protected readonly step = FinalStep.ALL_SET;

  ionViewDidEnter(): void {
    setTimeout(() => void this.flowFacade.exit(), showingTime);
  }
}
