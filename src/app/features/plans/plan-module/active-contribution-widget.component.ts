/*
 * Derives from one contribution what its card needs: whether it stands for the history, whether
 * the card gets a button area, and whether there is anything to put in a footer. The component
 * keeps no state of its own, and a missing contribution gives no history, no button area and no
 * footer.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { FeatureFlags } from '@app/base/settings/build-config';
import { ContributionStatus, type ActiveContribution } from '@app/store/plan-details/active-contributions';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { WidgetCardButtonArea, WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

/** What the participant pays into a group of the plan, or where the history of that is found. */
@Component({
  selector: 'tlm-active-contribution-widget',
  imports: [
    AmountComponent,
    ButtonComponent,
    FormattedPipe,
    IconComponent,
    InnerHTMLDirective,
    TranslatePipe,
    WidgetCardComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './active-contribution-widget.component.html',
  styleUrl: './active-contribution-widget.component.css',
})
export class ActiveContributionWidgetComponent {
  readonly planActiveContribution = input<ActiveContribution | null>();
  /** Names what the card shows in place of the group, of which there is only one. */
  readonly showContributionsTitle = input(false);
  readonly showCompactView = input(false);
  readonly tlmClick = output<ActiveContribution>();

  protected readonly isHistory = computed(() => this.planActiveContribution()?.status === ContributionStatus.HISTORY);
  /**
   * Both the build flag and the contribution have to allow the details; otherwise the card has no
   * button area.
   */
  protected readonly widgetCardButtonArea = computed(() =>
    FeatureFlags.ContributionHistory && this.planActiveContribution()?.showContributionDetails
      ? WidgetCardButtonArea.FULL
      : WidgetCardButtonArea.NONE,
  );
  /**
   * A footer is ruled out for a history entry, a closed plan and a participant without
   * contributions, even if hasFooterLine would find a line for it.
   */
  protected readonly displayWidgetFooter = computed(() => {
    const contribution = this.planActiveContribution();
    return (
      !!contribution &&
      !this.isHistory() &&
      !contribution.participantPlanClosed &&
      !contribution.participantContributionsNoneMade &&
      hasFooterLine(contribution)
    );
  });
}

/**
 * One reason is enough. With a frequency and no purchase date, it takes
 * participantShowContributionsMade together with one of the three states; being on track is not
 * enough without that flag.
 */
function hasFooterLine(contribution: ActiveContribution): boolean {
  const { frequency, purchaseDate } = contribution.productContribution;
  const hasState =
    contribution.participantContributionsOnTrack ||
    contribution.participantContributionsMissed ||
    contribution.participantContributionsAllMade;
  // A missing frequency counts as a reason for the footer, not against it, so a contribution with
  // neither state nor date still has one.
  return (contribution.participantShowContributionsMade && hasState) || !!purchaseDate || !frequency;
}
