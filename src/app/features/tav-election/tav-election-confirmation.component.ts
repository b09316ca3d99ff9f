import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { createSelector, Store } from '@ngxs/store';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { FlowFacade } from '@app/store/flow/flow.facade';
import { TavElectionConfirmationState } from '@app/store/tav-election/tav-election-confirmation.state';
import { TavElectionStep } from '@app/store/tav-election/tav-election-step';

const getViewState = createSelector(
  [TavElectionConfirmationState.getElectionOpenUntil, TavElectionConfirmationState.getMessages],
  (electionOpenUntil, messages) => ({ electionOpenUntil, messages }),
);

@Injectable({ providedIn: 'root' })
export class TavElectionConfirmationFacade {
  readonly viewState$ = inject(Store).select(getViewState);
}

/** The election is with the server, and the one way leads out. */
@Component({
  selector: 'tlm-tav-election-confirmation',
  imports: [
    ButtonComponent,
    FlowStepComponent,
    FormattedPipe,
    IconComponent,
    InnerHTMLDirective,
    StaticBannersComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (viewState(); as view) {
      <tlm-flow-step class="transparent-footer" [name]="step" [headerTemplate]="header" [footerTemplate]="footer" />
      <ng-template #header>
        <tlm-icon name="assets/icons/confirmation-icon.svg" />
        <h1 class="T2">{{ 'tavElections.title.TavConfirmation' | translate }}</h1>
        @if (view.electionOpenUntil; as date) {
          <p
            [tlmInnerHTML]="
              'tavElections.label.TavConfirmationDescriptionSubtitle' | translate: { args: [date | formatted] }
            "
          ></p>
        }
        <tlm-static-banners [messages]="view.messages" />
      </ng-template>
      <ng-template #footer>
        <tlm-button kind="manager" [inverted]="true" (tlmClick)="exit()">{{
          'tavElections.button.Close' | translate
        }}</tlm-button>
      </ng-template>
    }
  `,
  styles: `
    tlm-icon {
      --icon-size: 72px;
      display: block;
      margin-block: 40px 28px;
    }
    p {
      margin-block-start: 8px;
      color: var(--on-dark-muted);
    }
    tlm-static-banners {
      margin-block-start: 24px;
    }
  `,
})
export class TavElectionConfirmationComponent {
  private readonly flowFacade = inject(FlowFacade);

  protected readonly step = TavElectionStep.CONFIRMATION;
  protected readonly viewState = toSignal(inject(TavElectionConfirmationFacade).viewState$);

  protected exit(): void {
    void this.flowFacade.exit();
  }
}
