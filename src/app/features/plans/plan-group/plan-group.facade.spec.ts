/*
 * Runs the real plan states in an NGXS store and drives them through PlanGroupFacade, to check
 * what stays selected when the plan groups are loaded a second and a third time. The web API is an
 * empty object, so the path under test has to do without its methods. Each load triggers
 * selectPlanGroupAgain through planGroupsLoaded$, and the outcome is read back from the store.
 */
import { TestBed } from '@angular/core/testing';
import { provideStore, Store } from '@ngxs/store';
import { CapabilitiesState } from '@app/server/session/capabilities.state';
import { WebApiService } from '@app/server/web-api/web-api.service';
import type { PlanGroup } from '@app/store/plan-details/plan-details';
import { PlanDetailsState } from '@app/store/plan-details/plan-details.state';
import { PlanGroupsLoad } from '@app/store/plan-groups/plan-groups.actions';
import { PlanGroupsState } from '@app/store/plan-groups/plan-groups.state';
import { PlanSummaryState } from '@app/store/plan-summary/plan-summary.state';
import { PlanGroupFacade } from './plan-group.facade';

const groupOf = (vehicle: string, ...periods: ('AVAIL' | 'LOCKED')[]): PlanGroup => ({
  id: '1',
  entries: periods.map((vestingPeriod) => ({ vestingPeriod, vehicle })),
});

it('the open group takes new figures in the segment that is shown, as long as there is one', () => {
  TestBed.configureTestingModule({
    providers: [
      { provide: WebApiService, useValue: {} },
      provideStore([PlanDetailsState, PlanGroupsState, PlanSummaryState, CapabilitiesState]),
    ],
  });
  const store = TestBed.inject(Store);
  const facade = TestBed.inject(PlanGroupFacade);
  // Has to be subscribed before the first dispatch, since the action stream does not replay what
  // has passed.
  facade.planGroupsLoaded$.subscribe(() => facade.selectPlanGroupAgain());
  // Yields the segment and the first vehicle in it, so one comparison covers both the selection
  // and the figures.
  const shown = () => {
    const view = store.selectSnapshot(PlanGroupsState.getSelectedVestingPeriodDetails);
    const [period] = view?.planDetailsVestingPeriodList ?? [];
    return [view?.vestingViewType, period?.productTypePlanGroupVehicleList[0].planGroupVehicleList[0].vehicle];
  };

  store.dispatch(new PlanGroupsLoad([groupOf('old', 'AVAIL', 'LOCKED')]));
  facade.selectPlanGroup('1');
  facade.selectVestingPeriod('LOCKED');
  store.dispatch(new PlanGroupsLoad([groupOf('new', 'AVAIL', 'LOCKED')]));
  expect(shown()).toEqual(['LOCKED', 'new']);
  // Without a LOCKED entry the segment chosen before is gone, and the view ends at AVAILABLE.
  store.dispatch(new PlanGroupsLoad([groupOf('sold', 'AVAIL')]));
  expect(shown()).toEqual(['AVAILABLE', 'sold']);
});
