/*
 * Shows the wizard step with the introduction text, which arrives as a form and is drawn
 * read-only. The facade selects form and messages from the introduction state, and the template
 * places the messages above the form. Nothing is sent back to the store from here.
 */
import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { createModelSelector, Store } from '@ngxs/store';
import { TavElectionIntroductionState } from '@app/store/tav-election/tav-election-introduction.state';
import { TavElectionStep } from '@app/store/tav-election/tav-election-wizard';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { DynamicFormComponent } from '@app/shared/server-form/dynamic-form.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/**
 * Both values come from the same state and reach the template as one object, so a change of either
 * yields a new view.
 */
const getViewState = createModelSelector({
  introductionForm: TavElectionIntroductionState.getIntroductionForm,
  messages: TavElectionIntroductionState.getMessages,
});

@Injectable({ providedIn: 'root' })
export class TavElectionIntroductionFacade {
  /**
   * Shares one observable between visits, as the service lives in the root injector; the
   * subscription belongs to the component.
   */
  readonly viewState$ = inject(Store).select(getViewState);
}

/** What the company wants to be read before the choice. */
@Component({
  selector: 'tlm-tav-election-introduction',
  imports: [BannerContainerComponent, DynamicFormComponent, FlowStepComponent, StaticBannersComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ 'tavElections.title.Introduction' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container />
      <tlm-static-banners [messages]="view.messages" />
      <tlm-dynamic-form [form]="view.introductionForm" [readonly]="true" />
    </ng-template>
  `,
})
export class TavElectionIntroductionComponent {
  /**
   * Identifies the page to the flow step, which receives it as its name.
   */
  protected readonly step = TavElectionStep.INTRODUCTION;
  /**
   * toSignal subscribes here and unsubscribes when the component is destroyed.
   */
  protected readonly viewState = toSignal(inject(TavElectionIntroductionFacade).viewState$, { requireSync: true });
}
