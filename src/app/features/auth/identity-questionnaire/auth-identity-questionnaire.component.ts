import { ChangeDetectionStrategy, Component, computed, inject, viewChild } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { of, switchMap } from 'rxjs';
import { ButtonState } from '@app/base/enums/button';
import { blurActiveElement } from '@app/base/helpers';
import { LoginStatus } from '@app/server/actions/auth.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { FormSectionFieldHintDisplayMode, type DynamicFormOptions } from '@app/interaction/server-form/dynamic-form';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { AuthErrorActions, IDENTITY_QUESTIONNAIRE_EXIT_ACTIONS } from '@app/store/auth/login/auth-error-alert';
import { InlineComponent } from '@app/shared/forms/inline/inline.component';
import { formValidity$ } from '@app/shared/forms/model';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { DynamicFormComponent } from '@app/shared/server-form/dynamic-form.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { AuthStartFromBeginComponent } from '../start-from-begin/auth-start-from-begin.component';
import { EndsEntryDirective } from '../ends-entry.directive';
import { logOutAfter } from '../step-alerts';
import { IdentityQuestionnaireFacade } from './identity-questionnaire.facade';

/** Asks the personal question by which the platform knows whom it mails a one-time password. */
@Component({
  selector: 'tlm-auth-identity-questionnaire',
  imports: [
    AuthStartFromBeginComponent,
    BannerContainerComponent,
    ButtonComponent,
    DynamicFormComponent,
    EndsEntryDirective,
    FlowStepComponent,
    InlineComponent,
    LoadableDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" [footerTemplate]="footer" />
    <ng-template #body>
      @if (questionForm(); as questionForm) {
        <tlm-banner-container [formGroup]="questionForm.parentForm()" />
      }
      <tlm-inline [label]="'login.label.UserID' | translate" [value]="userId()" />
      <tlm-inline [label]="'login.label.EmailAddress' | translate" [value]="view.emailId" />
      <tlm-dynamic-form class="entry" [form]="view.form" [options]="options" (tlmKeypadEnter)="submitByKeyboard()" />
    </ng-template>
    <ng-template #header>
      <h1 class="T2">{{ 'login.title.IdentityQuestionnaire' | translate }}</h1>
      <p class="P1">{{ 'login.text.IdentityQuestionnaire' | translate }}</p>
    </ng-template>
    <ng-template #footer>
      <tlm-button
        kind="boss"
        tlmEndsEntry
        tlmLoadable
        [name]="buttonName"
        [state]="buttonState()"
        (tlmClick)="submitForm()"
        >{{ 'login.button.Continue' | translate }}</tlm-button
      >
      <tlm-auth-start-from-begin />
    </ng-template>
  `,
})
export class AuthIdentityQuestionnaireComponent {
  protected readonly step = AuthStep.IDENTITY_QUESTIONNAIRE;
  protected readonly buttonName = 'main-button';
  protected readonly options: Partial<DynamicFormOptions> = {
    handleDescriptionAsHint: true,
    hintDisplayMode: FormSectionFieldHintDisplayMode.MODAL,
  };

  private readonly facade = inject(IdentityQuestionnaireFacade);
  private readonly authFacade = inject(AuthFacade);
  private readonly loadingService = inject(LoadingService);

  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly userId = toSignal(this.authFacade.shownUserId$);
  protected readonly questionForm = viewChild(DynamicFormComponent);
  private readonly isAnswered = toSignal(
    toObservable(computed(() => this.questionForm()?.parentForm())).pipe(
      switchMap((form) => (form ? formValidity$(form) : of(false))),
    ),
  );
  protected readonly buttonState = computed(() => (this.isAnswered() ? ButtonState.ENABLED : ButtonState.DISABLED));

  constructor() {
    logOutAfter(this.step, this.facade.lastAlert$, [
      ...IDENTITY_QUESTIONNAIRE_EXIT_ACTIONS,
      AuthErrorActions.USER_QUESTION_UNAVAILABLE,
    ]);
  }

  ionViewDidEnter(): void {
    this.authFacade.enterStep(this.step, LoginStatus.IDENTITY_QUESTIONNAIRE_REQUIRED);
  }

  protected submitForm(): void {
    const data = this.questionForm()?.getFormData() ?? {};
    this.facade.verifyIdentityQuestionnaire(data, this.buttonName);
  }

  /** The keyboard covers the button. */
  protected submitByKeyboard(): void {
    blurActiveElement();
    if (this.questionForm()?.isFormValid() && !this.loadingService.isLoading) {
      this.submitForm();
    }
  }
}
