import { inject, Injectable } from '@angular/core';
import { UpdateFormValue } from '@ngxs/form-plugin';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { PlanSummaryEntryType } from '@app/base/enums';
import type { SegmentEntry } from '@app/interaction/display/segment-entry';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { hasHoldings, type PlanGroup } from '../plan-details/plan-details';
import { PlanDetailsState } from '../plan-details/plan-details.state';
import type { PlanSummaryEntry } from '../plan-summary/plan-summary';
import { PLAN_GROUPS_FORM_PATH, segmentOf, type VestingPeriodDetails } from './plan-groups';
import {
  PlanGroupsLoad,
  PlanGroupsSelectedLoadTotal,
  PlanGroupsSelectedLoadVesting,
  PlanGroupsSetSelected,
  PlanGroupsSetSelectedVestingPeriod,
} from './plan-groups.actions';
import { buildVestingViews } from './vesting-views';

export type PlanGroupTotal = Pick<PlanSummaryEntry, 'value' | 'quantity' | 'units'>;

export interface PlanGroupsStateModel {
  id: string | null;
  planGroups: PlanGroup[] | null;
  selectedPlanGroup?: PlanGroup;
  planGroupTotal?: PlanGroupTotal;
  vestingPeriodDetailsList: VestingPeriodDetails[];
  selectedVestingPeriod?: SegmentEntry | null;
  form?: unknown;
}

type PlanGroupsContext = StateContext<PlanGroupsStateModel>;

/** The groups of the plan loaded last, and what the chosen one holds. */
@State<PlanGroupsStateModel>({
  name: 'planGroups',
  defaults: { id: null, planGroups: null, vestingPeriodDetailsList: [] },
})
@Injectable()
export class PlanGroupsState {
  private readonly store = inject(Store);

  @Selector()
  static getId({ id }: PlanGroupsStateModel): string | null {
    return id;
  }

  @Selector()
  static getPlanGroupsListItems({ planGroups }: PlanGroupsStateModel): LookupListItem[] {
    return (planGroups ?? []).map(({ id, name }) => ({ code: id, title: name ?? '' }));
  }

  @Selector()
  static getSelectedPlanGroup({ selectedPlanGroup }: PlanGroupsStateModel): PlanGroup | undefined {
    return selectedPlanGroup;
  }

  @Selector()
  static getPlanGroupVestingPeriodList({ vestingPeriodDetailsList }: PlanGroupsStateModel): SegmentEntry[] {
    return vestingPeriodDetailsList.map(({ vestingViewType }) => segmentOf(vestingViewType));
  }

  @Selector()
  static getSelectedVestingPeriod({ selectedVestingPeriod }: PlanGroupsStateModel): SegmentEntry | null | undefined {
    return selectedVestingPeriod;
  }

  @Selector()
  static getSelectedVestingPeriodDetails(state: PlanGroupsStateModel): VestingPeriodDetails | undefined {
    const { vestingPeriodDetailsList, selectedVestingPeriod } = state;
    return vestingPeriodDetailsList.find(({ vestingViewType }) => vestingViewType === selectedVestingPeriod?.value);
  }

  @Selector()
  static getPlanGroupTotal({ planGroupTotal }: PlanGroupsStateModel): PlanGroupTotal | undefined {
    return planGroupTotal;
  }

  @Action(PlanGroupsLoad)
  loadPlanGroups(context: PlanGroupsContext, { payload }: PlanGroupsLoad): void {
    context.patchState({ planGroups: payload.filter(hasHoldings) });
  }

  @Action(PlanGroupsSetSelected)
  setSelectedPlanGroup(context: PlanGroupsContext, { payload: id }: PlanGroupsSetSelected): Observable<unknown> {
    const selectedPlanGroup = context.getState().planGroups?.find((group) => group.id === id);
    context.patchState({ id, selectedPlanGroup });
    return context.dispatch([
      new PlanGroupsSelectedLoadTotal(selectedPlanGroup),
      new PlanGroupsSelectedLoadVesting(selectedPlanGroup),
      new UpdateFormValue({ path: PLAN_GROUPS_FORM_PATH, value: { planGroupSelect: id } }),
    ]);
  }

  @Action(PlanGroupsSelectedLoadTotal)
  loadSelectedPlanGroupTotal(context: PlanGroupsContext, { payload: group }: PlanGroupsSelectedLoadTotal): void {
    const total = group?.totals?.find(({ type }) => type === PlanSummaryEntryType.TOTAL);
    if (total) {
      const { value, quantity, units } = total;
      context.patchState({ planGroupTotal: { value, quantity, units } });
    }
  }

  @Action(PlanGroupsSelectedLoadVesting)
  loadSelectedPlanGroupVehicles(context: PlanGroupsContext, { payload: group }: PlanGroupsSelectedLoadVesting): void {
    const category = this.store.selectSnapshot(PlanDetailsState.getPlanDetails)?.category;
    const vestingPeriodDetailsList = buildVestingViews(group, category);
    const [first] = vestingPeriodDetailsList;
    context.patchState({
      vestingPeriodDetailsList,
      selectedVestingPeriod: first ? segmentOf(first.vestingViewType) : null,
    });
  }

  @Action(PlanGroupsSetSelectedVestingPeriod)
  setSelectedVestingPeriod(context: PlanGroupsContext, { type }: PlanGroupsSetSelectedVestingPeriod): void {
    context.patchState({ selectedVestingPeriod: segmentOf(type) });
  }
}
