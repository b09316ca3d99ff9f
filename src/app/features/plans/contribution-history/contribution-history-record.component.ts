/*
 * Shows the contribution that was last selected in the store, and opens the steps behind a value
 * in a sheet. A small facade narrows the contribution history to that selection, and the component
 * reads it as a signal. Nothing is taken from the route, so the selection must be made before the
 * page is opened.
 */
import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { createSelector, Store } from '@ngxs/store';
import { ModalService } from '@app/interaction/modal/modal.service';
import { ContributionHistoryState } from '@app/store/contribution-history/contribution-history.state';
import { ContributionStatusIcon, contributionStatusIcon } from '@app/store/contribution-history/contributions';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import './contribution-icons';

const getViewState = createSelector([ContributionHistoryState.getContributionHistory], ({ selectedContribution }) => ({
  selectedContribution,
}));

@Injectable({ providedIn: 'root' })
export class ContributionHistoryRecordFacade {
  readonly viewState$ = inject(Store).select(getViewState);
}

/** One contribution with all that is known of it. */
@Component({
  selector: 'tlm-contribution-history-record',
  imports: [
    AmountComponent,
    ContentTemplateComponent,
    FormattedPipe,
    HeaderTemplateComponent,
    IconComponent,
    IonContent,
    IonHeader,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './contribution-history-record.component.html',
  styleUrl: './contribution-history-record.component.css',
})
export class ContributionHistoryRecordComponent {
  private readonly modalService = inject(ModalService);

  /**
   * With requireSync the signal has a value from the start; toSignal throws if the source does not
   * emit on subscription, which a store selection does.
   */
  protected readonly viewState = toSignal(inject(ContributionHistoryRecordFacade).viewState$, { requireSync: true });
  /**
   * Templates see only members of their component, so the imported function and the enum value
   * below are exposed as fields.
   */
  protected readonly statusIcon = contributionStatusIcon;
  protected readonly completed = ContributionStatusIcon.COMPLETED;

  /** How a value was worked out, when that took more than one step. */
  protected calculationOf(value: unknown): readonly unknown[] | null {
    // Accepts anything: null and undefined are replaced by an empty object, and a value without
    // details gives null in the end.
    const { details } = (value ?? {}) as { details?: unknown };
    // A single step would only repeat the value, so one entry gives null, while two or more are
    // returned as they are.
    return Array.isArray(details) && details.length > 1 ? details : null;
  }

  protected showContributionDetailsModal(details: readonly unknown[]): void {
    // The key in componentProps has the same name as the details input of
    // ContributionHistoryDetailsComponent, so the two names must change together.
    void this.modalService.openModalPage({
      page: 'ContributionHistoryDetails',
      mode: 'sheet',
      componentProps: { details },
    });
  }
}
