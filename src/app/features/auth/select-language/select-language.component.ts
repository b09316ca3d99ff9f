import { ChangeDetectionStrategy, Component, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import type { Culture } from '@app/server/language/translate.actions';
import { FlowExit, FlowNavigateForward } from '@app/interaction/flow/flow.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

/** Asks a participant, once, which of the company's languages to use when the phone speaks none of them. */
@Component({
  selector: 'tlm-select-language',
  imports: [ButtonComponent, FlowStepComponent, IconComponent, LoadableDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" [footerTemplate]="footer" />
    <ng-template #header>
      <h1 class="T2" id="company-language">{{ 'login.text.CompanyLanguage' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      @let state = viewState();
      <div class="languages" role="radiogroup" aria-labelledby="company-language">
        @for (language of state.languages; track language.code) {
          <button
            type="button"
            class="row-item"
            role="radio"
            [attr.aria-checked]="language.code === userCompanyLanguage()?.code"
            (click)="selectLanguage(language)"
          >
            <span>{{ language.name }}</span>
            @if (language.code === userCompanyLanguage()?.code) {
              <tlm-icon class="tick" name="checkmark-outline" />
            }
          </button>
        }
      </div>
    </ng-template>
    <ng-template #footer>
      <tlm-button kind="boss" tlmLoadable [name]="buttonName" (tlmClick)="setUserCompanyLanguage()">{{
        'login.button.SetLanguage' | translate
      }}</tlm-button>
    </ng-template>
  `,
  styles: `
    .languages {
      --row-line-inset: 0;
    }
    .row-item {
      padding-inline: 0;
    }
    .row-item > .tick:last-child:not(:first-child) {
      --icon-size: 24px;
      color: var(--accent);
    }
  `,
})
export class SelectLanguageComponent {
  protected readonly step = AuthStep.SELECT_LANGUAGE;
  protected readonly buttonName = 'setting-language';

  private readonly authFacade = inject(AuthFacade);
  private readonly loadingService = inject(LoadingService);

  protected readonly viewState = toSignal(this.authFacade.languageViewState$, { requireSync: true });
  protected readonly userCompanyLanguage = linkedSignal<Culture | undefined>(() => this.viewState().selectedLanguage);

  protected selectLanguage(language: Culture): void {
    this.userCompanyLanguage.set(language);
  }

  protected setUserCompanyLanguage(): void {
    const language = this.userCompanyLanguage();
    if (language) {
      this.loadingService.startLoading({ target: this.buttonName, untilAny: [FlowNavigateForward, FlowExit] });
      this.authFacade.setUserCompanyLanguage(language);
    }
  }
}
