import { ChangeDetectionStrategy, Component, computed, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import { checkmarkCircleOutline } from 'ionicons/icons';
import { map } from 'rxjs';
import { UserState } from '@app/server/session/user.state';
import { OnboardingFacade } from '@app/store/onboarding/onboarding.facade';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { bundleIcons } from '@app/shared/page/icon/icon-pictures';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

bundleIcons({ checkmarkCircleOutline });

@Injectable({ providedIn: 'root' })
export class WelcomeFacade {
  readonly viewState$ = inject(Store)
    .select(UserState.getParticipant)
    .pipe(
      map((participant) => ({
        isFirstTimeLogin: !!participant && !participant.onboardingStarted,
        isMigratedUser: !!participant?.legacyParticipantId,
      })),
    );
}

/** Greets the participant and tells a new one what comes next. */
@Component({
  selector: 'tlm-onboarding-welcome',
  imports: [FlowStepComponent, IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [headerTemplate]="header" (tlmMain)="facade.next(step)" />
    <ng-template #header>
      @let welcome = content();
      <tlm-icon class="picture" name="assets/icons/plus-icon.svg" />
      <h1 class="T2">{{ welcome.title | translate }}</h1>
      <p class="P1 text">{{ welcome.subtitle | translate }}</p>
      <ul>
        @for (instruction of welcome.instructions; track instruction.title) {
          <li class="point">
            <tlm-icon name="checkmark-circle-outline" />
            <div>
              <h2 class="T5">{{ instruction.title | translate }}</h2>
              <p class="V2">{{ instruction.text | translate }}</p>
            </div>
          </li>
        }
      </ul>
    </ng-template>
  `,
  styleUrl: './onboarding-step.css',
})
export class OnboardingWelcomeComponent {
  protected readonly facade = inject(OnboardingFacade);
  private readonly items = String(inject(TranslateService).instant('onboarding.text.WelcomeInstructionItems'));

  protected readonly step = OnboardingStep.WELCOME;
  private readonly viewState = toSignal(inject(WelcomeFacade).viewState$, { requireSync: true });
  protected readonly content = computed(() => {
    const { isFirstTimeLogin, isMigratedUser } = this.viewState();
    const suffix = isFirstTimeLogin ? (isMigratedUser ? 'Migrated' : '') : 'Back';
    const title = `onboarding.text.Welcome${suffix}`;
    const items = isFirstTimeLogin ? this.items.split(',') : [];
    return {
      title,
      subtitle: `${title}Instruction`,
      instructions: items.map((item) => ({
        title: `onboarding.text.WelcomeInstructionItem${item}_Title`,
        text: `onboarding.text.WelcomeInstructionItem${item}_Text`,
      })),
    };
  });
}
