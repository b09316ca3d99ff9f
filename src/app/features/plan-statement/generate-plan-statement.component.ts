/*
 * Offers last year, last quarter or a date range as the period of a statement and submits the
 * request through the facade. The chosen option drives the two date controls, which take part in
 * the form only while a date range is chosen. A download runs in a fixed order: pending input is
 * written through, the submit action is dispatched, and the modal page closes only when that
 * action has succeeded.
 */
import { ChangeDetectionStrategy, Component, inject, signal, type OnInit } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { OwnModalPage } from '@app/interaction/modal/own-modal-page';
import { PLAN_STATEMENT_FORM_PATH } from '@app/store/plan-holdings-statement/plan-holdings-statement.state';
import { PlanHoldingsStatementOption } from '@app/store/plan-holdings-statement/statement-period';
import { PendingInput } from '@app/shared/forms/binding/pending-input';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { DateInputComponent } from '@app/shared/forms/date/date-input.component';
import { FieldFormControl, formValidity$ } from '@app/shared/forms/model';
import { RadioGroupComponent } from '@app/shared/forms/radio-group/radio-group.component';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { AnimationDirective } from '@app/shared/page/animations/animation.directive';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { GeneratePlanStatementFacade } from './generate-plan-statement.facade';

const { LAST_YEAR, LAST_QUARTER, DATE_RANGE } = PlanHoldingsStatementOption;
const required = { validators: Validators.required };

/** Asks for the statement of what the participant held in a period. */
@Component({
  selector: 'tlm-generate-plan-statement',
  imports: [
    AnimationDirective,
    ButtonComponent,
    DateInputComponent,
    ModalPageComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './generate-plan-statement.component.html',
  styleUrl: './generate-plan-statement.component.css',
})
export class GeneratePlanStatementComponent implements OnInit {
  private readonly facade = inject(GeneratePlanStatementFacade);
  private readonly ownPage = inject(OwnModalPage);
  private readonly pendingInput = inject(PendingInput);

  protected readonly formPath = PLAN_STATEMENT_FORM_PATH;
  protected readonly options = [
    { code: LAST_YEAR, title: 'library.label.LastCalendarYear' },
    { code: LAST_QUARTER, title: 'library.label.LastQuarter' },
    { code: DATE_RANGE, title: 'library.label.InPeriod' },
  ];
  private readonly option = new FieldFormControl<string>('', 'planStatementOption', null, required);
  /**
   * Starts disabled to agree with isPeriod, which starts as false; chooseOption enables both dates
   * together. The cast lets an empty start value fit the Date type.
   */
  private readonly startDate = new FieldFormControl<Date>(
    { value: null as never, disabled: true },
    'startDate',
    'planDetails.label.StartDate',
    required,
  );
  private readonly endDate = new FieldFormControl<Date>(
    { value: null as never, disabled: true },
    'endDate',
    'planDetails.label.EndDate',
    required,
  );
  protected readonly form = new FormGroup({
    planStatementOption: this.option,
    startDate: this.startDate,
    endDate: this.endDate,
  });

  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly isPeriod = signal(false);
  protected readonly hasStartDate = signal(false);
  /**
   * Angular leaves disabled controls out of a group's validity, so a preset period needs no dates,
   * while a date range needs both. Until the first emission the form counts as invalid.
   */
  protected readonly isValid = toSignal(formValidity$(this.form), { initialValue: false });

  constructor() {
    this.option.valueChanges.pipe(takeUntilDestroyed()).subscribe((option) => this.chooseOption(option));
  }

  ngOnInit(): void {
    // Runs before the ngOnInit hooks of the directives in this component's template, so the reset
    // is dispatched before they initialise.
    this.facade.resetFormAction();
  }

  protected onStartDateChange(): void {
    this.hasStartDate.set(true);
    // An end date picked for the earlier start does not carry over. Being required, it keeps the
    // form invalid until it is picked again.
    this.endDate.setValue(null);
  }

  protected async downloadStatement(): Promise<void> {
    // Has to come before the submit, because the submit action carries no form values of its own.
    this.pendingInput.writeThrough();
    // A failure has been told by then, and the choice stays for another try.
    const completed = firstValueFrom(this.facade.submitAction()).then(() => true);
    // firstValueFrom rejects on an error and also when the source completes without a value. Both
    // end up as false here, which leaves the page open.
    const succeeded = await completed.catch(() => false);
    if (succeeded) {
      await this.ownPage.close();
    }
  }

  /** Dates count only for a period of one's own. */
  private chooseOption(option: string | null): void {
    const isPeriod = option === DATE_RANGE;
    // Acts only on a change between preset and range. Going from last year to last quarter does
    // nothing; going on to the date range enables both dates. Disabling a control does not clear
    // its value.
    if (isPeriod !== this.isPeriod()) {
      this.isPeriod.set(isPeriod);
      for (const control of [this.startDate, this.endDate]) {
        if (isPeriod) {
          control.enable();
        } else {
          control.disable();
        }
      }
    }
  }
}
