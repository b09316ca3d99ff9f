/*
 * Serves two routes of the wizard, review and summary, with one component. The route's path
 * decides at creation which facade's view, which form path and which controls are used, and this
 * doesn't change afterwards. The view then determines the title and one sentence per instrument.
 * Submitting may first ask about saving a preference, and goes through the summary facade, as do
 * the tax estimates and account actions.
 */
import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import type { PaymentMethod } from '@app/base/enums';
import { formatted } from '@app/base/formatting';
import { injectQuestions } from '@app/interaction/alert/questions';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { ListItemType, type LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import { TAV_ELECTION_REVIEW_FORM } from '@app/store/tav-election/tav-election-review.state';
import { TAV_ELECTION_SUMMARY_FORM } from '@app/store/tav-election/tav-election-summary.state';
import { TavElectionStep } from '@app/store/tav-election/tav-election-wizard';
import { AccountSelectComponent } from '@app/shared/forms/account-select/account-select.component';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { FieldFormControl } from '@app/shared/forms/model';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { HelpActionComponent } from '@app/shared/page/cards/help-action.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { MessageComponent } from '@app/shared/page/messages/message.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { toInstrumentLine } from './instrument-line';
import {
  SAVE_PREFERENCE,
  savePreferenceAlert,
  TavElectionReviewFacade,
  TavElectionSummaryFacade,
  type ElectionSummaryViewState,
} from './tav-election-summary.facade';

/** The election as it stands, only to be read, or as it is about to be submitted. */
@Component({
  selector: 'tlm-tav-election-summary',
  imports: [
    AccountSelectComponent,
    BannerContainerComponent,
    ButtonComponent,
    FlowStepComponent,
    FormattedPipe,
    HelpActionComponent,
    InnerHTMLDirective,
    LoadableDirective,
    MessageComponent,
    ReactiveFormsModule,
    StaticBannersComponent,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './tav-election-summary.component.html',
  styleUrl: './tav-election-summary.component.css',
})
export class TavElectionSummaryComponent {
  private readonly summaryFacade = inject(TavElectionSummaryFacade);
  private readonly reviewFacade = inject(TavElectionReviewFacade);
  private readonly modalService = inject(ModalService);
  private readonly questions = injectQuestions();
  private readonly destroyRef = inject(DestroyRef);

  /**
   * The path of the route must be the value of a step, because the cast checks nothing. It has to
   * stay above the fields below, whose initialisers depend on it through isReview.
   */
  protected readonly step = inject(ActivatedRoute).snapshot.routeConfig?.path as TavElectionStep;
  private readonly isReview = this.step === TavElectionStep.REVIEW;
  /**
   * Must fit the same step as the view, or the page would show one state and bind its form to
   * another.
   */
  protected readonly formPath = this.isReview ? TAV_ELECTION_REVIEW_FORM : TAV_ELECTION_SUMMARY_FORM;
  /**
   * Both account controls take over their value on blur, not on each keystroke. The control for
   * the check payment exists only outside the review, so code that reads it must expect it to be
   * missing.
   */
  protected readonly accountsForm = new FormGroup({
    depotAccountId: new FieldFormControl<string>('', 'depotAccountId', 'tavElections.label.SendSharesTo', {
      updateOn: 'blur',
    }),
    cashAccountId: new FieldFormControl<string>('', 'cashAccountId', 'tavElections.label.SendCashTo', {
      updateOn: 'blur',
    }),
    ...(this.isReview ? {} : { checkPaymentOption: new FieldFormControl<PaymentMethod>(null, 'checkPaymentOption') }),
  });

  protected readonly viewState = toSignal<ElectionSummaryViewState>(
    this.isReview ? this.reviewFacade.viewState$ : this.summaryFacade.viewState$,
    { requireSync: true },
  );
  /**
   * The review has no validity stream and passes null.
   */
  protected readonly canGoOn$ = this.isReview ? null : this.summaryFacade.isStepValid$;
  /**
   * A missing summary counts like a closed election: both give the title for details, whichever
   * step is shown.
   */
  protected readonly title = computed(() => {
    if (!this.viewState().electionSummary?.electionOpen) {
      return 'tavElections.title.ElectionDetails';
    }
    return this.isReview ? 'tavElections.title.Review' : 'tavElections.title.Summary';
  });
  /**
   * Undefined as long as there is no summary. The index passed to allocations is the position in
   * electionSummary.instruments, so filtering or sorting before this map would attach the wrong
   * allocations. An instrument without allocations gets null and no table items.
   */
  protected readonly instruments = computed(() => {
    const { electionSummary, allocations } = this.viewState();
    return electionSummary?.instruments.map((instrument, index) => {
      const [key, ...values] = toInstrumentLine(instrument, electionSummary.electionOpen);
      const tableViewItems = instrument.allocations?.length ? allocations(index) : null;
      return { key, values, tableViewItems };
    });
  });
  /**
   * Makes the imported function available to the template. Inside the arrow function the bare name
   * means the import, not this field, so it doesn't call itself.
   */
  protected readonly formatted = (values: unknown[]): string[] => formatted(values);

  /**
   * The estimates page opens once the dispatch has emitted. Leaving the page earlier ends the
   * subscription, so no modal page appears over another step. The DestroyRef is passed because
   * this runs outside an injection context.
   */
  protected estimateTaxes(): void {
    this.summaryFacade
      .estimateTaxes()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: () => void this.modalService.openModalPage({ page: 'TaxEstimates', mode: 'card' }),
        // It has been reported.
        error: () => undefined,
      });
  }

  protected showAllocations(tableViewItems: TableViewItem[]): void {
    void this.modalService.openModalPage({ page: 'TradeGroup', mode: 'card', componentProps: { tableViewItems } });
  }

  /**
   * Items of another type, such as ordinary accounts, are ignored here.
   */
  protected runAccountAction({ type, code }: LookupListItem): void {
    if (type === ListItemType.ACTION) {
      this.summaryFacade.runAccountAction(code);
    }
  }

  /**
   * Without allowSavePreference it submits at once. Otherwise an alert comes first, and dismissing
   * it stops here with nothing dispatched. Both of its answers go on: SAVE_PREFERENCE stores true,
   * the other one stores false, and then the step is submitted. The preference is dispatched
   * before the step so that it is in place when the wizard moves on.
   */
  protected async submit(): Promise<void> {
    if (this.viewState().electionSummary?.allowSavePreference) {
      const answer = await this.questions.ask(savePreferenceAlert);
      if (!answer) {
        return;
      }
      this.summaryFacade.savePreference(answer === SAVE_PREFERENCE);
    }
    this.summaryFacade.submitStep();
  }
}
