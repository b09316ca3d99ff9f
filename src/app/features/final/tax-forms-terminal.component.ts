import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { LogoutService } from '@app/store/auth/logout.service';
import { FinalStep } from '@app/store/final/final-flow.state';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/** Without the tax form the app stays closed, and here the form can't be filled in. */
@Component({
  selector: 'tlm-tax-forms-terminal',
  imports: [ButtonComponent, FlowStepComponent, InnerHTMLDirective, LoadableDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" />
    <ng-template #header>
      <h1 class="T2" [tlmInnerHTML]="'usTaxForms.title.ImportantUpdateUSTaxForm' | translate"></h1>
      <p class="P1" [tlmInnerHTML]="'usTaxForms.text.ImportantUpdateUSTaxForm' | translate"></p>
      <tlm-button kind="manager" tlmLoadable [name]="target" [inverted]="true" (tlmClick)="logOut()">{{
        'login.button.ReturnToLogin' | translate
      }}</tlm-button>
    </ng-template>
  `,
  styles: `
    p {
      margin-block: 12px 24px;
    }
  `,
})
export class TaxFormsTerminalComponent {
  private readonly loadingService = inject(LoadingService);
  private readonly logoutService = inject(LogoutService);

  protected readonly step = FinalStep.TAX_FORMS_TERMINAL;
  protected readonly target = 'logout-button';

  /** The loading lasts until the app has started anew. */
  protected logOut(): void {
    this.loadingService.startLoading({ target: this.target });
    this.logoutService.logoutWithOutConfirmation();
  }
}
