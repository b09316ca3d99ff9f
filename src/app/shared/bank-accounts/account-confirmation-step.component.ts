import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { FlowFacade } from '@app/store/flow/flow.facade';
import { ButtonComponent } from '../page/button/button.component';
import { InnerHTMLDirective } from '../page/html/inner-html.directive';
import { IconComponent } from '../page/icon/icon.component';
import { FlowStepComponent } from '../wizard/flow-step.component';

/** The last page of a wizard: what was entered is saved, and the one way leads out. */
@Component({
  selector: 'tlm-account-confirmation-step',
  imports: [ButtonComponent, FlowStepComponent, IconComponent, InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step class="transparent-footer" [name]="step()" [headerTemplate]="header" [footerTemplate]="footer" />
    <ng-template #header>
      <tlm-icon name="assets/icons/confirmation-icon.svg" />
      @if (title(); as title) {
        <h1 class="T2">{{ title | translate }}</h1>
      }
      <p [tlmInnerHTML]="text() | translate"></p>
    </ng-template>
    <ng-template #footer>
      <tlm-button kind="manager" [inverted]="true" (tlmClick)="exit()">{{ buttonLabel() | translate }}</tlm-button>
    </ng-template>
  `,
  styles: `
    :host {
      display: contents;
    }
    tlm-icon {
      --icon-size: 72px;
      display: block;
      margin-block: 40px 28px;
    }
    p {
      margin-block-start: 8px;
      color: var(--on-dark-muted);
    }
  `,
})
export class AccountConfirmationStepComponent {
  /** Name of the step. */
  readonly step = input.required<string>();
  /** Translation keys, as the others. */
  readonly title = input<string | null>();
  readonly text = input('bankAccounts.title.AccountConfirmationDescriptionAdd');
  readonly buttonLabel = input('bankAccounts.button.Done');

  private readonly flowFacade = inject(FlowFacade);

  protected exit(): void {
    void this.flowFacade.exit();
  }
}
