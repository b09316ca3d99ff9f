import { ChangeDetectionStrategy, Component, DestroyRef, inject, input, type OnInit, output } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { Skip2faStatus } from '@app/store/onboarding/onboarding-flow.state';
import type { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { OnboardingFacade } from '@app/store/onboarding/onboarding.facade';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { SecuritySetupFacade } from './security-setup.facade';

/** What a way of verification is good for, before it is set up or skipped. */
@Component({
  selector: 'tlm-security-intro',
  imports: [
    BannerContainerComponent,
    ButtonComponent,
    FlowStepComponent,
    IconComponent,
    InnerHTMLDirective,
    LoadableDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step()" [headerTemplate]="header" [footerTemplate]="footer" (tlmTop)="tlmSkip.emit()" />
    <ng-template #header>
      <tlm-banner-container />
      <tlm-icon class="picture" name="assets/icons/shield-icon.svg" />
      <h1 class="T2" [tlmInnerHTML]="title() | translate"></h1>
      @for (text of texts(); track text) {
        <p class="P1 text" [tlmInnerHTML]="text | translate"></p>
      }
    </ng-template>
    <ng-template #footer>
      @if (isTwoFaRequired()) {
        <div class="note P3 on-ink-text" [tlmInnerHTML]="'onboarding.info.TwoFactorIntro' | translate"></div>
      }
      <tlm-button
        kind="boss"
        iconSlot="start"
        tlmLoadable
        name="continue"
        [icon]="isTwoFaRequired() ? 'feedback-shield' : null"
        (tlmClick)="begin()"
        >{{ 'onboarding.button.Continue' | translate }}</tlm-button
      >
    </ng-template>
  `,
  styleUrl: './onboarding-step.css',
  host: { style: 'display: contents', '[attr.title]': 'null' },
})
export class SecurityIntroComponent implements OnInit {
  readonly step = input.required<OnboardingStep>();
  readonly title = input.required<string>();
  readonly texts = input.required<string[]>();
  readonly tlmSkip = output<void>();

  private readonly facade = inject(SecuritySetupFacade);
  private readonly onboardingFacade = inject(OnboardingFacade);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly isTwoFaRequired = toSignal(this.facade.isTwoFaRequired$);

  ngOnInit(): void {
    this.facade.successOfBeginOnboardingTwoFaEdit$
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.onboardingFacade.next(this.step()));
  }

  /** From here on the steps of the set-up are shown. */
  protected begin(): void {
    this.facade.set2FaSkipStatus(Skip2faStatus.NONE, false);
    this.facade.beginEditingTwoFa();
  }
}
