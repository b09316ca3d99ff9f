import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { firstValueFrom, startWith } from 'rxjs';
import { PlanPerformanceType } from '@app/base/enums';
import { ToTimeless } from '@app/base/formatting';
import { OwnModalPage } from '@app/interaction/modal/own-modal-page';
import type { PlanVehicleEntry } from '@app/store/plan-details/plan-details';
import { DateInputComponent } from '@app/shared/forms/date/date-input.component';
import { RadioGroupComponent } from '@app/shared/forms/radio-group/radio-group.component';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { AnimationDirective } from '@app/shared/page/animations/animation.directive';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { PerformanceRangeFacade } from './performance-range.facade';

/** Chooses the range over which the performance of a pension plan is shown. */
@Component({
  selector: 'tlm-performance-range-modal',
  imports: [
    AnimationDirective,
    ButtonComponent,
    DateInputComponent,
    LoadableDirective,
    ModalPageComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page title="planDetails.title.StrategyPerformance">
      <!-- What is chosen while another choice is applied would come too late. -->
      <form [formGroup]="form" [inert]="apply.loading()">
        <tlm-radio-group name="ranges" label="planDetails.label.ShowStrategyPerformance" [items]="rangeItems" />
        @if (isPeriod()) {
          <div class="period" tlmAnimation="scaleHeight">
            <h2 class="T5">{{ 'planDetails.title.PickDateRange' | translate }}</h2>
            <tlm-date-input
              name="startDate"
              label="planDetails.label.StartDate"
              [showClear]="false"
              [preferWheel]="false"
              [min]="minStartDate"
              [max]="value().endDate ?? maxEndDate"
            />
            <tlm-date-input
              name="endDate"
              label="planDetails.label.EndDate"
              [showClear]="false"
              [preferWheel]="false"
              [min]="value().startDate"
              [max]="maxEndDate"
            />
          </div>
        }
      </form>
      <tlm-button
        #apply
        footer
        tlmLoadable
        kind="boss"
        name="apply"
        [state]="canApply() ? 'enabled' : 'disabled'"
        (tlmClick)="applyRangeType()"
        >{{ 'planDetails.button.ApplyPerformanceType' | translate }}</tlm-button
      >
    </tlm-modal-page>
  `,
  styles: `
    .period {
      display: flex;
      flex-direction: column;
      gap: 16px;
      padding-block: 16px;
    }
  `,
})
export class PerformanceRangeModalComponent {
  private readonly facade = inject(PerformanceRangeFacade);
  private readonly ownPage = inject(OwnModalPage);

  // What the plan shows later does not reach the open page.
  private readonly entry = toSignal(this.facade.planPerformanceEntry$, { requireSync: true })();
  protected readonly rangeItems = (this.entry?.performance ?? []).map(({ type }) => ({
    code: type,
    title: `planDetails.label.Performance_${type}`,
  }));
  protected readonly minStartDate = this.entry?.earliestStartDate ?? null;
  protected readonly maxEndDate = ToTimeless(new Date());
  protected readonly form = formOf(this.entry, this.minStartDate, this.maxEndDate);

  protected readonly value = toSignal(this.form.valueChanges.pipe(startWith(this.form.value)), { requireSync: true });
  protected readonly isPeriod = computed(() => this.value().ranges === PlanPerformanceType.PERIOD);
  protected readonly canApply = computed(
    () => !this.isPeriod() || (!!this.value().startDate && !!this.value().endDate),
  );

  protected async applyRangeType(): Promise<void> {
    const { ranges: type, startDate: from, endDate: to } = this.form.getRawValue();
    if (type) {
      const range = type === PlanPerformanceType.PERIOD ? { from, to } : null;
      // A failure has been told by then, and the choice stays for another try.
      const applied = firstValueFrom(this.facade.applyPerformanceRangeType(type, range)).then(() => true);
      const succeeded = await applied.catch(() => false);
      if (succeeded) {
        await this.ownPage.close();
      }
    }
  }
}

function formOf(entry: PlanVehicleEntry | null, earliestDay: Date | null, latestDay: Date) {
  const chosen = entry?.performance?.find(({ selected }) => selected);
  return new FormGroup({
    ranges: new FormControl<PlanPerformanceType | null>(chosen?.type ?? null),
    startDate: new FormControl<Date | null>(chosen?.range?.from ?? earliestDay),
    endDate: new FormControl<Date | null>(chosen?.range?.to ?? latestDay),
  });
}
