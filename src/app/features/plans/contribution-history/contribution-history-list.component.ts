/*
 * Renders one list per contribution group and opens a record page when an entry is clicked. The
 * clicked row travels through the store rather than the address: it is selected first, and the
 * record page then reads it from there.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { FeatureFlags } from '@app/base/settings/build-config';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import type { ContributionGroup } from '@app/store/contribution-history/contributions';
import type { ContributionColumns, ContributionRow } from '@app/store/plan-details/plan-details';
import { TemplateListComponent } from '@app/shared/page/template-list/template-list.component';
import './contribution-icons';
import { ContributionHistoryFacade } from './contribution-history.facade';

/** Contributions by year; each opens a page of its own. */
@Component({
  selector: 'tlm-contribution-history-list',
  imports: [TemplateListComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (group of contributions(); track group.title) {
      @if (showGroupHeaders() && group.title) {
        <h2 class="section-title">{{ group.title }}</h2>
      }
      <tlm-template-list
        [list]="group.contributions"
        [clickable]="enableRecordView"
        (tlmClick)="onContributionClick($event.item.data, group.contributionsConfig)"
      />
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .section-title:first-child {
      margin-block-start: 0;
    }
    tlm-template-list + tlm-template-list {
      margin-block-start: 32px;
    }
  `,
})
export class ContributionHistoryListComponent {
  /**
   * The group titles also serve as the keys by which the template tracks groups, so they should
   * differ from each other. A group with an empty title gets no heading.
   */
  readonly contributions = input<readonly ContributionGroup[]>([]);
  readonly showGroupHeaders = input(false);

  /**
   * Decides both whether entries are clickable and whether a click is acted on.
   */
  protected readonly enableRecordView = FeatureFlags.ContributionHistoryRecord;

  private readonly facade = inject(ContributionHistoryFacade);
  private readonly navigationService = inject(NavigationService);
  private readonly router = inject(Router);

  protected onContributionClick(row?: ContributionRow, columns?: ContributionColumns | null): void {
    // A second tap may find the record's address already.
    const [address] = /^.*\/contribution-history\/[^/?#]*/.exec(this.router.url) ?? [];
    if (this.enableRecordView && row && address) {
      // The selection has to be in the store before the record page opens, as the address does not
      // say which contribution is meant. From /a/contribution-history/7/record the pattern keeps
      // /a/contribution-history/7, so a second tap leads to the same address and not to
      // /record/record.
      this.facade.selectContribution(row, columns);
      void this.navigationService.navigateForward(`${address}/record`);
    }
  }
}
