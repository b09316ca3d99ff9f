import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import { NpiEntryDiscrepanciesState } from '@app/store/npi-entry/npi-entry-discrepancies.state';
import { NpiEntryStep } from '@app/store/npi-entry/npi-entry-wizard';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/** Why the identifier is needed, or that something about it is in question. */
@Component({
  selector: 'tlm-npi-entry-introduction',
  imports: [BannerContainerComponent, FlowStepComponent, IconComponent, InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" />
    <ng-template #header>
      <h1 class="T2">{{ 'naturalPersonIdentifier.title.NaturalPersonIdentifier' | translate }}</h1>
      @if (hasDiscrepancies()) {
        <tlm-banner-container />
        <p class="P1" [tlmInnerHTML]="'mainNavigation.text.FoundDiscrepancies' | translate"></p>
        <p class="P1" [tlmInnerHTML]="'naturalPersonIdentifier.text.PleaseProvide' | translate"></p>
      } @else {
        <p class="P1" [tlmInnerHTML]="'naturalPersonIdentifier.text.FinancialInstitution' | translate"></p>
        <p class="P1 strong" [tlmInnerHTML]="'naturalPersonIdentifier.text.WithoutProof' | translate"></p>
        <p class="footnote P2">
          <span [tlmInnerHTML]="'naturalPersonIdentifier.link.AboutMifidTwoDirective' | translate"></span>
          <tlm-icon name="open-outline" />
        </p>
      }
    </ng-template>
  `,
  styles: `
    p {
      margin-block-start: 16px;
    }
    .strong {
      /* Room for the note at the page's end, whose text may take two lines. */
      margin-block-end: 3rem;
      font-weight: 600;
    }
    .footnote {
      position: absolute;
      inset-block-end: 0;
      inset-inline: var(--inset);
      display: flex;
      align-items: center;
      justify-content: center;
      gap: 8px;
      color: var(--on-dark);
    }
    tlm-icon {
      --icon-size: 16px;
    }
  `,
})
export class NpiEntryIntroductionComponent {
  protected readonly step = NpiEntryStep.INTRODUCTION;
  protected readonly hasDiscrepancies = inject(Store).selectSignal(NpiEntryDiscrepanciesState.hasDiscrepancies);
}
