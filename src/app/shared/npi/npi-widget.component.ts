import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import {
  NPI_CONCAT,
  type NpiCitizenship,
  type NpiDetail,
  type UserNpiDetails,
} from '@app/store/npi-details/npi-details';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

/** The card of the participant's date of birth and citizenships with their identifiers. */
@Component({
  selector: 'tlm-npi-widget',
  imports: [ButtonComponent, FormattedPipe, TranslatePipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-widget-card buttonArea="none">
      <div class="entry">
        <h3 class="P2">{{ 'naturalPersonIdentifier.label.DateOfBirth' | translate }}</h3>
        <div class="P1">{{ userNPIDetails()?.dateOfBirth | formatted }}</div>
      </div>
      @for (citizenship of userNPIDetails()?.citizenships; track $index) {
        <div class="entry">
          <h3 class="P2">
            {{
              ($first
                ? 'naturalPersonIdentifier.title.PrimaryCitizenship'
                : 'naturalPersonIdentifier.title.AdditionalCitizenship'
              ) | translate
            }}
          </h3>
          <div class="P1">{{ citizenship.country.name }}</div>
          @for (detail of heldDetails(citizenship); track detail.type) {
            @if (detail.type === concat) {
              <p class="P2">{{ 'naturalPersonIdentifier.text.PersonalDetailsAsNpi' | translate }}</p>
            } @else {
              <h4 class="P2">{{ detail.label | translate }}</h4>
              <div class="P1">{{ detail.value | formatted }}</div>
            }
          }
        </div>
      }
      <div footer class="actions">
        <tlm-button kind="worker" size="small" (tlmClick)="tlmEdit.emit()">{{
          'naturalPersonIdentifier.link.Edit' | translate
        }}</tlm-button>
      </div>
    </tlm-widget-card>
  `,
  styles: `
    .entry + .entry {
      margin-block-start: 12px;
      padding-block-start: 12px;
      border-block-start: 0.5px solid rgba(18, 38, 58, 0.16);
    }
    h3,
    h4 {
      margin: 0;
    }
    h4,
    p {
      margin-block: 8px 0;
    }
    .actions {
      display: flex;
    }
  `,
})
export class NpiWidgetComponent {
  readonly userNPIDetails = input<UserNpiDetails | null>();
  readonly tlmEdit = output();

  protected readonly concat = NPI_CONCAT;

  protected heldDetails({ npiDetails }: NpiCitizenship): NpiDetail[] {
    return npiDetails.filter(({ value }) => value != null);
  }
}
