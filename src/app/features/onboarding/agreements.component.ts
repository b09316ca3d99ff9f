import { ChangeDetectionStrategy, Component, computed, inject, Injectable, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { Actions, ofActionErrored, Store } from '@ngxs/store';
import { debounceTime, map, skip } from 'rxjs';
import { getLastActionedAlert } from '@app/interaction/alert/alert.actions';
import { DocumentViewerOpenDocument } from '@app/interaction/document-viewer/document-viewer.actions';
import { FlowExit } from '@app/interaction/flow/flow.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import type { AgreementAction, AgreementActionEvent, AgreementEntry } from '@app/store/agreements/agreement';
import {
  OnboardingAgreementsUpdateAgreementStatus,
  OnboardingAgreementsUpdateCurrentIndex,
} from '@app/store/agreements/onboarding-agreements.actions';
import {
  NO_AGREEMENT,
  OnboardingAgreementsState,
  PRE_AGREEMENT_ACTION,
} from '@app/store/agreements/onboarding-agreements.state';
import { OnboardingFacade } from '@app/store/onboarding/onboarding.facade';
import { OnboardingStep } from '@app/store/onboarding/onboarding-step';
import { AgreementDetailsComponent } from '@app/shared/agreement/agreement-details.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { SliderWrapperComponent } from '@app/shared/page/slider/slider-wrapper.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

@Injectable({ providedIn: 'root' })
export class OnboardingAgreementsFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(OnboardingAgreementsState.getState);
  readonly currentAgreementIndex$ = this.store.select(OnboardingAgreementsState.getCurrentAgreementIndex);
  readonly lastActionedAlert$ = this.store.select(getLastActionedAlert);
  readonly failureOfExit$ = inject(Actions).pipe(ofActionErrored(FlowExit));

  updateCurrentAgreementIndex(index: number): void {
    this.store.dispatch(new OnboardingAgreementsUpdateCurrentIndex({ index }));
  }

  updateAgreementStatus(id: AgreementEntry['id'], status: AgreementAction, target?: string): void {
    this.loadingService.dispatch(new OnboardingAgreementsUpdateAgreementStatus({ id, status }), { target });
  }

  openAgreement(url: string): void {
    this.store.dispatch(new DocumentViewerOpenDocument(url));
  }
}

/** Time in which an answer and a swipe settle on one agreement. */
const settlingTime = 500;

/** Shows one agreement after the other until each has its answer. */
@Component({
  selector: 'tlm-onboarding-agreements',
  imports: [
    AgreementDetailsComponent,
    BannerContainerComponent,
    ButtonComponent,
    FlowStepComponent,
    LoadableDirective,
    SliderWrapperComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step
      [name]="step"
      [headerTemplate]="header"
      [bodyTemplate]="body"
      [footerTemplate]="isHeldUp() ? footer : null"
    />
    <ng-template #footer>
      <tlm-button kind="boss" tlmLoadable name="continue" (tlmClick)="onboardingFacade.next(step)">{{
        'onboarding.button.Continue' | translate
      }}</tlm-button>
    </ng-template>
    <ng-template #header>
      <h1 class="T2">{{ title().key | translate: { args: title().args } }}</h1>
    </ng-template>
    <ng-template #body>
      <tlm-banner-container />
      <tlm-slider-wrapper
        pager="none"
        [content]="slide"
        [entities]="view().agreements"
        [peekRate]="1.3"
        [spaceBetween]="48"
        [centeredSlides]="true"
        (tlmSlideIndexChange)="facade.updateCurrentAgreementIndex($event)"
      />
    </ng-template>
    <ng-template #slide let-agreement="entity">
      @if (agreement) {
        <tlm-agreement-details
          [agreement]="agreement"
          (tlmActionOnAgreement)="answer($event)"
          (tlmRead)="facade.openAgreement($event)"
        />
      }
    </ng-template>
  `,
})
export class OnboardingAgreementsComponent {
  protected readonly facade = inject(OnboardingAgreementsFacade);
  protected readonly onboardingFacade = inject(OnboardingFacade);

  protected readonly step = OnboardingStep.AGREEMENTS;
  protected readonly view = toSignal(this.facade.viewState$, { requireSync: true });
  private readonly hasFailedToLeave = toSignal(this.facade.failureOfExit$.pipe(map(() => true)));
  /** What follows could not be opened: an answered agreement has no button to try again. */
  protected readonly isHeldUp = computed(
    () => this.hasFailedToLeave() && this.view().currentAgreementIndex === NO_AGREEMENT,
  );
  protected readonly title = computed(() => {
    const { agreements, currentAgreementIndex: index } = this.view();
    const position = typeof index === 'number' ? index + 1 : agreements.length;
    return position < agreements.length
      ? { key: 'onboarding.text.Agreements', args: [position, agreements.length] }
      : { key: 'onboarding.text.AgreementsLast', args: [] };
  });
  private readonly slider = viewChild(SliderWrapperComponent);

  constructor() {
    this.facade.currentAgreementIndex$
      .pipe(debounceTime(settlingTime), takeUntilDestroyed())
      .subscribe((index) => this.show(index));
    this.facade.lastActionedAlert$.pipe(skip(1), takeUntilDestroyed()).subscribe(({ isShowing, action }) => {
      if (isShowing) {
        return;
      }
      if (action?.startsWith(PRE_AGREEMENT_ACTION)) {
        this.facade.updateCurrentAgreementIndex(Number(action.slice(PRE_AGREEMENT_ACTION.length)));
      } else if (this.view().currentAgreementIndex === NO_AGREEMENT) {
        this.show(NO_AGREEMENT);
      }
    });
  }

  protected answer({ id, action, source }: AgreementActionEvent): void {
    this.facade.updateAgreementStatus(id, action, source);
  }

  private show(index: number | typeof NO_AGREEMENT | null): void {
    if (index === NO_AGREEMENT) {
      void this.onboardingFacade.next(this.step);
    } else if (index !== null && index !== this.slider()?.activeIndex()) {
      this.slider()?.setSlideIndex(index);
    }
  }
}
