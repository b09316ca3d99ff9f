import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '../page/icon/icon.component';
import { FlowStepComponent } from '../wizard/flow-step.component';

/** Something to have at hand before a wizard; its texts are translation keys. */
export interface StartPoint {
  iconName: string;
  title: string;
  text: string;
}

/** The first page of a wizard that takes an account: what it needs. */
@Component({
  selector: 'tlm-account-start-step',
  imports: [FlowStepComponent, IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step()" [headerTemplate]="header" />
    <ng-template #header>
      <h1 class="T2">{{ 'bankAccounts.title.BankAccountInitializationHeading' | translate }}</h1>
      <ul>
        @for (point of points(); track point.title) {
          <li>
            <tlm-icon [name]="point.iconName" />
            <div>
              <p class="T5">{{ point.title | translate }}</p>
              <p class="text">{{ point.text | translate }}</p>
            </div>
          </li>
        }
      </ul>
    </ng-template>
  `,
  styles: `
    :host {
      display: contents;
    }
    ul {
      display: grid;
      gap: 24px;
      margin-block-start: 32px;
    }
    li {
      display: flex;
      gap: 16px;
    }
    li > tlm-icon {
      margin-block-start: calc((1.5rem - 1em) / 2);
    }
    li > div {
      min-width: 0;
      overflow-wrap: break-word;
    }
    .text {
      color: var(--on-dark-muted);
    }
  `,
})
export class AccountStartStepComponent {
  /** Name of the step. */
  readonly step = input.required<string>();
  readonly points = input.required<readonly StartPoint[]>();
}
