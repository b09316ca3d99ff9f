/*
 * Shows the opening page of the election wizard: an icon, a title and an introductory sentence
 * containing the date until which the election is open. The facade reads that date from the
 * introduction state, so this page and the introduction step draw on the same source. The flow
 * step receives a header and no body.
 */
import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { createModelSelector, Store } from '@ngxs/store';
import { TavElectionIntroductionState } from '@app/store/tav-election/tav-election-introduction.state';
import { TavElectionStep } from '@app/store/tav-election/tav-election-wizard';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/**
 * Has a single entry, yet still yields an object, so the template reads view.electionOpenUntil.
 */
const getViewState = createModelSelector({ electionOpenUntil: TavElectionIntroductionState.getElectionOpenUntil });

@Injectable({ providedIn: 'root' })
export class TavElectionStartFacade {
  /**
   * Emits again when the selected date changes, and the sentence is then translated anew with the
   * new date.
   */
  readonly viewState$ = inject(Store).select(getViewState);
}

/** The first page of an open election: what it is about, and until when. */
@Component({
  selector: 'tlm-tav-election-start',
  imports: [FlowStepComponent, FormattedPipe, IconComponent, InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    <tlm-flow-step [name]="step" [headerTemplate]="header" />
    <ng-template #header>
      <div class="circle"><tlm-icon name="assets/icons/tax-form-icon.svg" /></div>
      <h1 class="T2">{{ 'tavElections.title.TaxAtVestTitle' | translate }}</h1>
      <p
        [tlmInnerHTML]="
          'tavElections.info.DefaultIntroForm' | translate: { args: [view.electionOpenUntil | formatted] }
        "
      ></p>
    </ng-template>
  `,
  styles: `
    .circle {
      display: grid;
      place-items: center;
      width: 104px;
      height: 104px;
      margin-block: 32px 28px;
      border-radius: 50%;
      background: rgba(255, 255, 255, 0.1);
    }
    tlm-icon {
      --icon-size: 56px;
    }
    p {
      margin-block-start: 12px;
      color: var(--on-dark-muted);
    }
  `,
})
export class TavElectionStartComponent {
  /**
   * Given to the flow step as its name, to tell this page from the other steps.
   */
  protected readonly step = TavElectionStep.START;
  /**
   * The date passes through the formatted pipe before it becomes the first translation argument.
   * The result is set as HTML, so markup in the translation takes effect.
   */
  protected readonly viewState = toSignal(inject(TavElectionStartFacade).viewState$, { requireSync: true });
}
