import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import type { DiscrepancyOption } from '@app/store/npi-entry/npi-entry';
import { NpiEntryDiscrepanciesState } from '@app/store/npi-entry/npi-entry-discrepancies.state';
import { NpiEntryStep } from '@app/store/npi-entry/npi-entry-wizard';
import {
  NpiEntrySelectCitizenshipDiscrepancyOption,
  NpiEntrySelectDobDiscrepancyOption,
} from '@app/store/npi-entry/npi-entry.actions';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { DiscrepancyOptionsComponent } from './discrepancy-options.component';

/** Which date of birth is right. */
@Component({
  selector: 'tlm-npi-entry-dob-discrepancy',
  imports: [BannerContainerComponent, DiscrepancyOptionsComponent, FlowStepComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ 'naturalPersonIdentifier.title.WhichDateOfBirth' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container />
      <tlm-discrepancy-options name="date-of-birth" [options]="options()" (tlmSelectOption)="select($event)" />
    </ng-template>
  `,
})
export class NpiEntryDobDiscrepancyComponent {
  private readonly store = inject(Store);

  protected readonly step = NpiEntryStep.DOB_DISCREPANCY;
  protected readonly options = this.store.selectSignal(NpiEntryDiscrepanciesState.getDobDiscrepancyOptions);

  protected select(option: DiscrepancyOption): void {
    this.store.dispatch(new NpiEntrySelectDobDiscrepancyOption(option));
  }
}

/** Whether the citizenship at one place of the list is right; each has a page of its own. */
@Component({
  selector: 'tlm-npi-entry-citizenship-discrepancy',
  imports: [BannerContainerComponent, DiscrepancyOptionsComponent, FlowStepComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ 'naturalPersonIdentifier.title.WhichCountry' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container />
      @if (!hasOnlyPrimaryCitizenship()) {
        <h2 class="group-title">
          {{
            (index === 0
              ? 'naturalPersonIdentifier.title.PrimaryCitizenship'
              : 'naturalPersonIdentifier.title.AdditionalCitizenship'
            ) | translate
          }}
        </h2>
      }
      <tlm-discrepancy-options
        [name]="'citizenship' + index"
        [options]="options()"
        (tlmSelectOption)="select($event)"
      />
    </ng-template>
  `,
  styles: `
    .group-title {
      margin-block-start: 0;
    }
  `,
})
export class NpiEntryCitizenshipDiscrepancyComponent {
  private readonly store = inject(Store);
  private readonly optionsAt = this.store.selectSignal(NpiEntryDiscrepanciesState.getCitizenshipDiscrepancyOptions);

  protected readonly step = NpiEntryStep.CITIZENSHIP_DISCREPANCY;
  protected readonly index = Number(inject(ActivatedRoute).snapshot.params['index']);
  protected readonly options = computed(() => this.optionsAt()(this.index));
  protected readonly hasOnlyPrimaryCitizenship = this.store.selectSignal(
    NpiEntryDiscrepanciesState.hasOnlyPrimaryCitizenship,
  );

  protected select(option: DiscrepancyOption): void {
    this.store.dispatch(new NpiEntrySelectCitizenshipDiscrepancyOption(option, this.index));
  }
}
