/*
 * Shows the contributions of the plan group named in the route and lets the user switch to another
 * when there are several. Both ways end in the same facade call, and the result comes back through
 * the view state signal. The route sets the select field as well, while a pick in the field leaves
 * the route alone.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { SelectComponent } from '@app/shared/forms/select/select.component';
import { ContentTemplateComponent } from '@app/shared/page/templates/content-template.component';
import { HeaderTemplateComponent } from '@app/shared/page/templates/header-template.component';
import { ContributionHistoryListComponent } from './contribution-history-list.component';
import { ContributionHistoryFacade } from './contribution-history.facade';

/** The contributions to one group of a plan, year by year. */
@Component({
  selector: 'tlm-contribution-history',
  imports: [
    ContentTemplateComponent,
    ContributionHistoryListComponent,
    HeaderTemplateComponent,
    IonContent,
    IonHeader,
    ReactiveFormsModule,
    SelectComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    <ion-header>
      <tlm-header-template pageTitle="planDetails.title.Contributions" [canGoBack]="true" [inverted]="true" />
    </ion-header>
    <ion-content>
      <tlm-content-template pageTitle="planDetails.title.Contributions" [inverted]="true">
        @if (view.planGroupItemsForContribution.length > 1) {
          <form [formGroup]="form">
            <tlm-select
              name="select"
              listDisplayType="simple"
              label="planDetails.label.SelectAllocationGroup"
              listTitle="planDetails.label.PlanGroups"
              [optionList]="view.planGroupItemsForContribution"
              (tlmChange)="selectPlanGroup($event)"
            />
          </form>
        }
        <tlm-contribution-history-list
          [contributions]="view.contributions"
          [showGroupHeaders]="view.contributions.length > 1"
        />
      </tlm-content-template>
    </ion-content>
  `,
  styles: `
    form {
      margin-block-end: 20px;
      color: var(--text);
    }
  `,
  host: { class: 'plan-page', '[class]': `'plan' + viewState().planIndex` },
})
export class ContributionHistoryComponent {
  private readonly facade = inject(ContributionHistoryFacade);
  /**
   * Holds the id last taken from the route, not the group last picked in the select.
   */
  private planGroupId?: string;

  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  /**
   * The control name matches the name given to the select in the template.
   */
  protected readonly form = new FormGroup({ select: new FormControl('') });

  constructor() {
    // Field initialisers have run by now, so the facade and the form are ready even though the
    // route emits its current parameters at once on subscription.
    inject(ActivatedRoute)
      .params.pipe(takeUntilDestroyed())
      .subscribe(({ id }) => this.showPlanGroup(id));
  }

  protected selectPlanGroup(id: unknown): void {
    // The select hands over an untyped value, which becomes a string for the action.
    this.facade.selectPlanGroupForContribution(String(id));
  }

  private showPlanGroup(id: string): void {
    // Parameters that arrive again with the same id are ignored. If the route says 3 and the user
    // has picked 5, another emission of 3 leaves 5 in place, whereas an emission of 4 selects 4
    // and writes it to the form.
    if (id !== this.planGroupId) {
      this.planGroupId = id;
      this.selectPlanGroup(id);
      this.form.setValue({ select: id });
    }
  }
}
