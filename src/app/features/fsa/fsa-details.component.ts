import { afterNextRender, ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule, type ValidatorFn, Validators } from '@angular/forms';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { createModelSelector, Store } from '@ngxs/store';
import { combineLatest } from 'rxjs';
import { FsaRequestType } from '@app/base/enums';
import type { Value } from '@app/base/types';
import {
  FSA_DETAILS_FORM,
  FsaDetailsState as State,
  FsaSetRequestType,
  FsaSetRolloverRequestType,
} from '@app/store/fsa/fsa-details.state';
import { FsaStep } from '@app/store/fsa/fsa-wizard';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { CheckboxComponent } from '@app/shared/forms/checkbox/checkbox.component';
import { ChoiceRowComponent } from '@app/shared/forms/choice/choice-row.component';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { FieldFormControl, formValidity$, FormValidators } from '@app/shared/forms/model';
import { ToggleComponent } from '@app/shared/forms/toggle/toggle.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { AnimationDirective } from '@app/shared/page/animations/animation.directive';
import { MessageComponent } from '@app/shared/page/messages/message.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { SegmentIosModeComponent } from '@app/shared/page/segment/segment-ios-mode.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

const getViewState = createModelSelector({
  messages: State.getMessages,
  details: State.getDetails,
  segmentEntries: State.getSegmentEntries,
  selectedRequestTypeSegment: State.getSelectedFsaRequestTypeSegmentModal,
  selectedRolloverSegment: State.getSelectedRolloverRequestedType,
  minLimit: State.getMinimumRequestAmount,
  maxLimit: State.getMaximumRequestAmount,
  hasUsedAmount: State.hasUsedAmount,
  isRequestTypeChangeBlocked: State.isRequestTypeChangeBlocked,
  maxDecimals: State.getMaxDecimals,
  rolloverMaxLimit: State.getRolloverMaximumAmount,
});

@Injectable({ providedIn: 'root' })
export class FsaDetailsFacade {
  private readonly store = inject(Store);

  readonly rolloverMaxLimit$ = this.store.select(State.getRolloverMaximumAmount);
  readonly minMax$ = combineLatest([
    this.store.select(State.getMinimumRequestAmount),
    this.store.select(State.getMaximumRequestAmount),
  ]);
  readonly viewState$ = this.store.select(getViewState);

  setSelectedRequestType(type: FsaRequestType): void {
    this.store.dispatch(new FsaSetRequestType(type));
  }

  setSelectedRolloverRequestedType(type: FsaRequestType): void {
    this.store.dispatch(new FsaSetRolloverRequestType(type));
  }
}

/** How much the participant asks for, alone or with the spouse, and whether it is repeated. */
@Component({
  selector: 'tlm-fsa-details',
  imports: [
    AmountComponent,
    AnimationDirective,
    BannerContainerComponent,
    CheckboxComponent,
    ChoiceRowComponent,
    FlowStepComponent,
    InlineFieldErrorComponent,
    InputComponent,
    MessageComponent,
    ReactiveFormsModule,
    SegmentIosModeComponent,
    StaticBannersComponent,
    StoreFormDirective,
    ToggleComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './fsa-details.component.html',
  styles: `
    .used {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      gap: 4px 16px;
      margin: 0;
    }
    .used dd {
      margin: 0;
      font-weight: 600;
    }
  `,
})
export class FsaDetailsComponent {
  private readonly facade = inject(FsaDetailsFacade);
  private readonly translateService = inject(TranslateService);

  protected readonly step = FsaStep.FSA_DETAILS;
  protected readonly formPath = FSA_DETAILS_FORM;
  protected readonly FsaRequestType = FsaRequestType;
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly form = new FormGroup(
    {
      requestedAmount: createAmount('requestedAmount'),
      rollover: new FieldFormControl<boolean>(false, 'rollover', 'germanTax.label.Rollover', {
        updateOn: 'change',
        validators: Validators.required,
      }),
      rolloverAmount: createAmount('rolloverAmount'),
      confirm: new FieldFormControl<boolean>(null, 'confirm', null, {
        updateOn: 'change',
        validators: Validators.requiredTrue,
      }),
    },
    { updateOn: 'blur' },
  );
  protected readonly isValid$ = formValidity$(this.form);
  private readonly isRolloverOn = toSignal(this.form.controls.rollover.valueChanges);

  constructor() {
    this.facade.minMax$
      .pipe(takeUntilDestroyed())
      .subscribe(([minimum, maximum]) => this.addValidator(minimum, maximum));
    this.facade.rolloverMaxLimit$.pipe(takeUntilDestroyed()).subscribe((limit) => this.onRolloverMaxLimitChange(limit));
    // Not before the form holds what the store has: the switch would seem to be off.
    afterNextRender(() => this.onRolloverToggle());
  }

  protected get hasRollover(): boolean {
    return (this.isRolloverOn() ?? this.form.controls.rollover.value) === true;
  }

  protected onSegmentChange(type: unknown): void {
    this.facade.setSelectedRequestType(type as FsaRequestType);
  }

  protected onRolloverSegmentChange(type: unknown): void {
    this.facade.setSelectedRolloverRequestedType(type as FsaRequestType);
  }

  /** What is hidden asks for nothing, and is not there again when the switch is turned on anew. */
  protected onRolloverToggle(): void {
    const { rollover, rolloverAmount, confirm } = this.form.controls;
    if (rollover.value === true) {
      confirm.enable();
      rolloverAmount.enable();
    } else {
      this.onRolloverSegmentChange(FsaRequestType.SINGLE);
      confirm.reset();
      confirm.disable();
      rolloverAmount.reset();
      rolloverAmount.disable();
    }
    confirm.updateValueAndValidity();
    rolloverAmount.updateValueAndValidity({ emitEvent: true });
  }

  /** What has been used up of the allowance cannot be given back. */
  private addValidator(minimum: Value | null, maximum: Value | null): void {
    const hasUsedNothing = minimum?.amount === 0;
    this.setBounds('requestedAmount', [
      minimum?.amount,
      maximum?.amount,
      this.toText(hasUsedNothing ? 'MinAmount' : 'MinRequestAmount', minimum),
      this.toText('MaxRequestAmount', maximum),
      hasUsedNothing,
    ]);
  }

  private onRolloverMaxLimitChange(limit: Value | null): void {
    this.setBounds('rolloverAmount', [
      0,
      limit?.amount,
      this.toText('MinAmount', limit && { ...limit, amount: 0 }),
      this.toText('MaxRequestAmount', limit),
      true,
    ]);
  }

  private setBounds(
    name: 'requestedAmount' | 'rolloverAmount',
    bounds: Parameters<typeof FormValidators.minMax>,
  ): void {
    const control = this.form.controls[name];
    control.setValidators([Validators.required, FormValidators.minMax(...bounds)] as ValidatorFn[]);
    control.updateValueAndValidity({ emitEvent: true });
  }

  private toText(error: string, limit: Value | null): string {
    return this.translateService.instant(`germanTax.error.${error}`, { args: [limit] }) as string;
  }
}

function createAmount(name: string) {
  return new FieldFormControl<string | number>(null, name, 'germanTax.label.RequestedAmount', {
    updateOn: 'blur',
    validators: Validators.required,
  });
}
