/*
 * Shows one group of a plan, chosen by the route or by the select field, with its total and its
 * vesting periods. Every choice goes to the facade, and the result returns through the view state,
 * from which the computed signals decide what is worth showing. When plan groups have been loaded,
 * the selection is made once more.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { PlanSummaryEntryType } from '@app/base/enums';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { PLAN_GROUPS_FORM_PATH, VestingViewType } from '@app/store/plan-groups/plan-groups';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { FieldFormControl, FormUpdateMode } from '@app/shared/forms/model';
import { SelectComponent } from '@app/shared/forms/select/select.component';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { SegmentTabsComponent } from '@app/shared/page/segment/segment-tabs.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { TotalQuantityComponent } from '@app/shared/page/total-breakdown/total-quantity.component';
import { PlanGroupFacade } from './plan-group.facade';
import { VestingPeriodComponent } from './vesting-period.component';

/** What the participant holds in one group of a plan: what is available, what is locked and what has expired. */
@Component({
  selector: 'tlm-plan-group',
  imports: [
    AmountComponent,
    ContentTemplateComponent,
    HeaderTemplateComponent,
    IonContent,
    IonHeader,
    ReactiveFormsModule,
    SegmentTabsComponent,
    SelectComponent,
    StoreFormDirective,
    TotalQuantityComponent,
    TranslatePipe,
    VestingPeriodComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './plan-group.component.html',
  styleUrl: './plan-group.component.css',
  host: { class: 'plan-page', '[class]': `'plan' + viewState().planIndex` },
})
export class PlanGroupComponent {
  private readonly facade = inject(PlanGroupFacade);
  /**
   * Remembers the id last taken from the route; a pick in the select does not change it.
   */
  private planGroupId?: string;

  protected readonly formPath = PLAN_GROUPS_FORM_PATH;
  protected readonly form = new FormGroup(
    {
      planGroupSelect: new FieldFormControl<string>('', 'planGroupSelect', 'planDetails.label.SelectAllocationGroup', {
        updateOn: FormUpdateMode.CHANGE,
      }),
    },
    { updateOn: FormUpdateMode.BLUR },
  );

  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly hasSeveralGroups = computed(() => this.viewState().planGroupListItems.length > 1);
  /** The state keeps the total of the group before when a group has none. */
  protected readonly total = computed(() => {
    // Gives undefined when there is just one group, when no group is selected or when the selected
    // one has no entry of type TOTAL. A total in the state is therefore used only if the current
    // group has one itself.
    const { selectedPlanGroup, planGroupTotal } = this.viewState();
    const hasTotal = selectedPlanGroup?.totals?.some(({ type }) => type === PlanSummaryEntryType.TOTAL);
    return this.hasSeveralGroups() && hasTotal ? planGroupTotal : undefined;
  });
  protected readonly shouldShowVestingPeriods = computed(() => {
    const periods = this.viewState().planGroupVestingPeriodList;
    // A single period of type NONE offers nothing to choose, so it stays hidden, as does an empty
    // list. A single period of another type is shown, and so are two or more.
    return periods.length > 1 || (periods.length === 1 && periods[0].value !== VestingViewType.NONE);
  });

  constructor() {
    inject(ActivatedRoute)
      .params.pipe(takeUntilDestroyed())
      .subscribe(({ id }) => this.showPlanGroup(id));
    // The route does not help here: its id is unchanged after a reload, and showPlanGroup would
    // ignore it.
    this.facade.planGroupsLoaded$.pipe(takeUntilDestroyed()).subscribe(() => this.facade.selectPlanGroupAgain());
  }

  protected onSelectItem({ code }: LookupListItem): void {
    // Items without a code cannot name a group and are ignored.
    if (code) {
      this.facade.selectPlanGroup(code);
    }
  }

  protected onChangeTab(type: unknown): void {
    // The cast checks nothing at run time, so the tabs must carry VestingViewType values.
    this.facade.selectVestingPeriod(type as VestingViewType);
  }

  private showPlanGroup(id: string): void {
    // Keeps a repeated route id from undoing a pick. If the route says 3 and the user has chosen
    // 5, another 3 changes nothing, while a 4 selects group 4.
    if (id !== this.planGroupId) {
      this.planGroupId = id;
      this.facade.selectPlanGroup(id);
    }
  }
}
