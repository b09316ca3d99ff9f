import { ChangeDetectionStrategy, Component, model } from '@angular/core';
import { CheckboxComponent } from '@app/shared/forms/checkbox/checkbox.component';
import { ChoiceRowComponent } from '@app/shared/forms/choice/choice-row.component';

/** The box that accepts the agreement; its text leads to the agreement itself. */
@Component({
  selector: 'tlm-order-entry-summary-agreement',
  imports: [CheckboxComponent, ChoiceRowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-choice-row title="orderEntry.confirmation.AgreementAcceptanceTerms">
      <tlm-checkbox name="agreement" [checked]="accepted()" (tlmChange)="onClick($event)" />
    </tlm-choice-row>
  `,
  styles: `
    :host {
      display: block;
      padding: 6px 20px;
    }
  `,
  host: { class: 'card' },
})
export class OrderEntrySummaryAgreementComponent {
  readonly accepted = model(false);

  protected onClick({ target }: Event): void {
    this.accepted.set((target as HTMLInputElement).checked);
  }
}
