import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import { distinctUntilChanged, map, merge, startWith } from 'rxjs';
import { maxIdentityEntries, type IdentityEntry } from '@app/store/npi-entry/npi-entry';
import { NPI_IDENTITY_FORM, NpiEntryIdentityState } from '@app/store/npi-entry/npi-entry-identity.state';
import { NpiEntryStep } from '@app/store/npi-entry/npi-entry-wizard';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { FieldFormArray, FormUpdateMode } from '@app/shared/forms/model';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { AnimationDirective } from '@app/shared/page/animations/animation.directive';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { IdentityEntryComponent } from './identity-entry.component';
import { IdentityRow, type IdentityControls } from './identity-row';

/** The participant's citizenships, each with its document. */
@Component({
  selector: 'tlm-npi-entry-identity',
  imports: [
    AnimationDirective,
    BannerContainerComponent,
    ButtonComponent,
    FlowStepComponent,
    IdentityEntryComponent,
    ReactiveFormsModule,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [canGoOn]="isValid$" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ 'naturalPersonIdentifier.title.ConfirmIdentity' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container [formGroup]="form" />
      <div [formGroup]="form" [tlmStoreForm]="path" forgetful>
        @for (row of rows(); track row) {
          <tlm-identity-entry
            tlmAnimation="scaleHeight"
            [row]="row"
            [citizenshipList]="citizenshipList()"
            [parentFormPath]="path"
            [showHeader]="$index > 0"
            (tlmDelete)="delete(row)"
          />
        }
      </div>
      @if (rows().length < maxIdentityEntries) {
        <tlm-button class="add" kind="line-manager" size="small" (tlmClick)="add()">{{
          'naturalPersonIdentifier.button.AddAnotherCitizenship' | translate
        }}</tlm-button>
      }
    </ng-template>
  `,
  styles: `
    .add {
      margin-block-start: 16px;
    }
  `,
})
export class NpiEntryIdentityComponent {
  private readonly store = inject(Store);

  protected readonly step = NpiEntryStep.IDENTITY;
  protected readonly path = NPI_IDENTITY_FORM;
  protected readonly maxIdentityEntries = maxIdentityEntries;
  protected readonly citizenshipList = this.store.selectSignal(NpiEntryIdentityState.getCitizenshipList);
  protected readonly form = new FormGroup({
    formEntries: new FieldFormArray<FormGroup<IdentityControls>>([], 'formEntries', null, {
      updateOn: FormUpdateMode.BLUR,
    }),
  });
  protected readonly isValid$ = merge(this.form.statusChanges, this.form.valueChanges).pipe(
    startWith(null),
    map(() => this.form.status === 'VALID'),
    distinctUntilChanged(),
  );
  protected readonly rows = signal<readonly IdentityRow[]>([]);

  constructor() {
    this.store.selectSnapshot(NpiEntryIdentityState.getIdentityEntries).forEach((entry) => this.add(entry));
  }

  protected add(entry?: IdentityEntry): void {
    const row = new IdentityRow(this.citizenshipList(), entry);
    this.form.controls.formEntries.push(row.group);
    this.number([...this.rows(), row]);
  }

  protected delete(row: IdentityRow): void {
    this.form.controls.formEntries.removeAt(this.rows().indexOf(row));
    this.number(this.rows().filter((other) => other !== row));
  }

  private number(rows: readonly IdentityRow[]): void {
    rows.forEach((row, place) => row.standAt(place));
    this.rows.set(rows);
  }
}
