import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { type AbstractControl, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { Actions, createModelSelector, ofActionSuccessful, Store } from '@ngxs/store';
import { KeyboardService } from '@app/device/keyboard/keyboard.service';
import { LoadingService } from '@app/interaction/loading/loading.service';
import {
  LEGACY_CASH_ACCOUNT_BANK_DETAILS_FORM,
  LegacyCashAccountBankDetailsState as State,
  LegacyCashAccountLegacyCashAccountBankSearch,
} from '@app/store/legacy-cash-account/legacy-cash-account-bank-details.state';
import { LegacyCashAccountStep } from '@app/store/legacy-cash-account/legacy-cash-account-wizard';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { formValidity$ } from '@app/shared/forms/model';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { CorrespondentBankFormComponent } from './correspondent-bank-form.component';
import { FurtherCreditInfoComponent } from './further-credit-info.component';
import { createBankForm } from './legacy-cash-account-bank-form';

const getViewState = createModelSelector({
  messages: State.getMessages,
  furtherCreditSectionEnabled: State.isFurtherCreditSectionEnabled,
  correspondentBankSectionEnabled: State.isCorrespondentBankSectionEnabled,
  correspondentBankAccountNumber: State.getCorrespondentBankAccountNumber,
});

@Injectable({ providedIn: 'root' })
export class LegacyCashAccountBankDetailsFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly successOfLegacyCashAccountBankSearch$ = inject(Actions).pipe(
    ofActionSuccessful(LegacyCashAccountLegacyCashAccountBankSearch),
  );
  readonly viewState$ = this.store.select(getViewState);

  doBankSearch(): void {
    this.loadingService.dispatch(new LegacyCashAccountLegacyCashAccountBankSearch());
  }
}

/** Fewer characters of a SWIFT code find no bank. */
const minSearchLength = 3;

/** The bank of the cash account, and what stands between it and the payer. */
@Component({
  selector: 'tlm-legacy-cash-account-bank-details',
  imports: [
    BannerContainerComponent,
    CorrespondentBankFormComponent,
    FlowStepComponent,
    FurtherCreditInfoComponent,
    InlineFieldErrorComponent,
    InnerHTMLDirective,
    InputComponent,
    ReactiveFormsModule,
    StaticBannersComponent,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [canGoOn]="isValid$" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ 'bankAccounts.title.AddBankDetails' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      @let view = viewState();
      @let controls = form.controls;
      @let hasSections = view.furtherCreditSectionEnabled || view.correspondentBankSectionEnabled;
      <tlm-banner-container [formGroup]="form" />
      <tlm-static-banners [messages]="view.messages" />
      <form action="." [formGroup]="form" [tlmStoreForm]="formPath">
        <div class="field-list">
          <div>
            <tlm-input name="swiftId" label="bankAccounts.label.SwiftId" [path]="formPath" />
            <tlm-inline-field-error [control]="controls.swiftId" [path]="formPath" />
          </div>
          <div>
            <tlm-input name="bankName" capitals="sentences" label="bankAccounts.label.BankName" [path]="formPath" />
            <tlm-inline-field-error [control]="controls.bankName" [path]="formPath" />
          </div>
        </div>
        <h2 class="section-title">{{ 'bankAccounts.title.BankAdditionalInformation' | translate }}</h2>
        <div class="field-list">
          <p
            [tlmInnerHTML]="
              (hasSections
                ? 'bankAccounts.text.BankAdditionalInformation'
                : 'bankAccounts.text.BankCodeAdditionalInformation'
              ) | translate
            "
          ></p>
          <div>
            <tlm-input name="bankCode" label="bankAccounts.label.BankCode" [path]="formPath" />
            <tlm-inline-field-error [control]="controls.bankCode" [path]="formPath" />
          </div>
          @if (view.furtherCreditSectionEnabled) {
            <tlm-further-credit-info [parentForm]="form" />
          }
          @if (view.correspondentBankSectionEnabled) {
            <tlm-correspondent-bank-form
              [correspondentBankForm]="form"
              [accountNumber]="view.correspondentBankAccountNumber"
            />
          }
        </div>
      </form>
    </ng-template>
  `,
})
export class LegacyCashAccountBankDetailsComponent {
  private readonly facade = inject(LegacyCashAccountBankDetailsFacade);
  private readonly keyboardService = inject(KeyboardService);

  protected readonly step = LegacyCashAccountStep.BANK_DETAILS;
  protected readonly formPath = LEGACY_CASH_ACCOUNT_BANK_DETAILS_FORM;
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly form = createBankForm(this.viewState());
  protected readonly isValid$ = formValidity$(this.form);

  constructor() {
    const { swiftId, bankName, bankCode } = this.form.controls;
    swiftId.valueChanges.pipe(takeUntilDestroyed()).subscribe((value) => {
      if (value && value.length >= minSearchLength && swiftId.dirty && swiftId.touched) {
        void this.keyboardService.hideKeyboard();
        this.facade.doBankSearch();
      }
    });
    this.facade.successOfLegacyCashAccountBankSearch$
      .pipe(takeUntilDestroyed())
      .subscribe(() => [bankName, bankCode].forEach((control) => this.resetFormControlErrors(control)));
  }

  /** A field that the search has filled is no longer missing. */
  private resetFormControlErrors(control: AbstractControl): void {
    control.updateValueAndValidity({ emitEvent: true });
  }
}
