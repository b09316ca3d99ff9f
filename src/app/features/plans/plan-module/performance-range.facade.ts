import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import type { Observable } from 'rxjs';
import type { PlanPerformanceType } from '@app/base/enums';
import type { DateRange } from '@app/base/types';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { PlanDetailsSetPerformanceRangeType } from '@app/store/plan-details/plan-details.actions';
import { PlanDetailsState } from '@app/store/plan-details/plan-details.state';

@Injectable({ providedIn: 'root' })
export class PerformanceRangeFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly planPerformanceEntry$ = this.store.select(PlanDetailsState.getPlanPerformanceEntry);

  applyPerformanceRangeType(type: PlanPerformanceType, range: DateRange | null): Observable<unknown> {
    return this.loadingService.dispatch(new PlanDetailsSetPerformanceRangeType(type, range), { target: 'apply' });
  }
}
