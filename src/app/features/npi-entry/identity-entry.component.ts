import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import type { CitizenshipListItem } from '@app/store/npi-entry/npi-entry';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { SelectComponent } from '@app/shared/forms/select/select.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { RoundButtonComponent } from '@app/shared/page/button/round-button.component';
import { MessageComponent } from '@app/shared/page/messages/message.component';
import { identityLabels, type IdentityRow } from './identity-row';

/** One citizenship with its document. */
@Component({
  selector: 'tlm-identity-entry',
  imports: [
    InlineFieldErrorComponent,
    InputComponent,
    MessageComponent,
    ReactiveFormsModule,
    RoundButtonComponent,
    SelectComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let group = row().group;
    <div class="fields" [formGroup]="group">
      @if (showHeader()) {
        <div class="header">
          <h2 class="T5">{{ labelOfAdditional | translate }}</h2>
          <tlm-round-button icon="trash-outline" [label]="deleteLabel" (click)="tlmDelete.emit()" />
        </div>
      }
      <div>
        <tlm-select
          name="country"
          searchHint="global.text.SearchCountry"
          [label]="labels.country"
          [optionList]="citizenshipList()"
          [path]="parentFormPath()"
        />
        <tlm-inline-field-error [control]="group.controls.country" [path]="parentFormPath()" />
      </div>
      @if (row().citizenship(); as citizenship) {
        @if (citizenship.documentTypeRequired) {
          <div>
            <tlm-select
              name="documentType"
              listDisplayType="simple"
              [label]="labels.documentType"
              [listTitle]="labels.documentType"
              [optionList]="citizenship.documentTypeList"
              [path]="parentFormPath()"
            />
            <tlm-inline-field-error [control]="group.controls.documentType" [path]="parentFormPath()" />
          </div>
        } @else {
          <tlm-message text="naturalPersonIdentifier.info.NpiNotRequiredForSelectedCountry" />
        }
      }
      @if (row().document()?.documentNumberRequired) {
        <div>
          <tlm-input name="documentNumber" [label]="labels.documentNumber" [path]="parentFormPath()" />
          <tlm-inline-field-error [control]="group.controls.documentNumber" [path]="parentFormPath()" />
        </div>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    .fields {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 16px;
      padding-block-end: 16px;
    }
    .header {
      display: flex;
      align-items: center;
      justify-content: space-between;
      padding-block-start: 8px;
    }
    h2 {
      min-width: 0;
      margin: 0;
      overflow-wrap: break-word;
    }
  `,
})
export class IdentityEntryComponent {
  readonly row = input.required<IdentityRow>();
  readonly citizenshipList = input.required<readonly CitizenshipListItem[]>();
  readonly parentFormPath = input.required<string>();
  readonly showHeader = input(false);
  readonly tlmDelete = output();

  protected readonly labels = identityLabels;
  protected readonly labelOfAdditional = 'naturalPersonIdentifier.label.AdditionalCitizenship';
  protected readonly deleteLabel = 'personalData.button.Delete';
}
