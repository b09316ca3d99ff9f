import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  output,
  viewChild,
  type TemplateRef,
} from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@ngx-translate/core';
import { Store } from '@ngxs/store';
import { combineLatest, NEVER, type Observable, switchMap } from 'rxjs';
import { ButtonState } from '@app/base/enums/button';
import { BrowserButtons } from '@app/interaction/flow/browser-buttons';
import { FLOW_MAIN_TARGET, FlowFacade } from '@app/interaction/flow/flow.facade';
import { isCurrentStep } from '@app/interaction/flow/flow.selectors';
import { FlowAction, type FlowStep } from '@app/interaction/flow/flow.types';
import { ButtonComponent } from '../page/button/button.component';
import { LoadableDirective } from '../page/button/loadable.directive';
import { RoundButtonComponent } from '../page/button/round-button.component';
import { InnerHTMLDirective } from '../page/html/inner-html.directive';
import { HideWhenKeypadVisibleDirective } from '../page/view/hide-when-keypad-visible.directive';
import { letKeyboardScroll } from '../page/view/let-keyboard-scroll';
import { VisibilityChangeDirective } from '../page/view/visibility-change.directive';
import { FlowComponent } from './flow.component';

let lastPartNumber = 0;

/** The frame of a wizard's page: its toolbar, its footer, and between them what the page brings. */
@Component({
  selector: 'tlm-flow-step',
  imports: [
    ButtonComponent,
    HideWhenKeypadVisibleDirective,
    InnerHTMLDirective,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    LoadableDirective,
    NgTemplateOutlet,
    RoundButtonComponent,
    TranslatePipe,
    VisibilityChangeDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './flow-step.component.html',
  styleUrl: './flow-step.component.css',
  host: { '[class.on-ink]': '!isSingleColor', '[class.without-body]': '!bodyTemplate()' },
})
export class FlowStepComponent {
  /** Name of the step. */
  readonly name = input.required<string>();
  readonly headerTemplate = input<TemplateRef<unknown> | null>();
  readonly bodyTemplate = input<TemplateRef<unknown> | null>();
  readonly footerTemplate = input<TemplateRef<unknown> | null>();
  /**
   * Whether the main button can be pressed. A stream, since a press writes through what was typed last and has to hear at
   * once that it is wrong.
   */
  readonly canGoOn = input<Observable<boolean> | null>();
  /** The press on a button without a `stateAction`. */
  readonly tlmMain = output<void>();
  readonly tlmTop = output<void>();

  private readonly store = inject(Store);
  private readonly flowFacade = inject(FlowFacade);
  private readonly flow = inject(FlowComponent, { optional: true });
  private readonly pathParam = inject(ActivatedRoute).snapshot.url[1]?.path;
  private readonly content = viewChild<IonContent, ElementRef<HTMLIonContentElement>>(IonContent, { read: ElementRef });

  protected readonly viewState = toSignal(
    toObservable(this.name).pipe(switchMap((name) => this.flowFacade.getStepViewState(name))),
  );
  protected readonly hasFooter = computed(() => !!this.viewState()?.step?.actions?.main || !!this.footerTemplate());
  protected readonly mainTarget = FLOW_MAIN_TARGET;
  protected readonly toolbarId = `flow-step-header${++lastPartNumber}`;
  protected readonly contentId = `flow-step-content${++lastPartNumber}`;

  /** The progress bar is named after the page. */
  protected readonly titleId = `${this.contentId}-title`;

  constructor() {
    this.followPage();
    inject(BrowserButtons)
      .forward$.pipe(takeUntilDestroyed())
      .subscribe(() => this.runMainAction());
    effect(() => {
      const content = this.content();
      if (content) {
        void letKeyboardScroll(content.nativeElement);
      }
    });
  }
  protected get isSingleColor(): boolean {
    return !!this.flow?.isSingleColor;
  }

  /** Steps of one name share the buttons of the first of them, and only the address tells whose page this is. */
  private get ownStep(): FlowStep | null {
    const step = this.viewState()?.step;
    return step ? { ...step, pathParam: this.pathParam } : null;
  }

  private get mayLeave(): boolean {
    return !!this.ownStep && this.flowFacade.takesPress(this.ownStep) && this.flowFacade.mayLeavePage;
  }

  protected back(): void {
    if (this.mayLeave) {
      void this.flowFacade.validateAndGoBack();
    }
  }

  protected quit(step: FlowStep): void {
    if (this.mayLeave) {
      void (step.ignoreQuitAlert ? this.flowFacade.exit() : this.flowFacade.exitWithConfirmation());
    }
  }

  protected runTopAction(): void {
    this.runAction(FlowAction.TOP, () => this.tlmTop.emit());
  }

  protected runMainAction(): void {
    this.runAction(FlowAction.MAIN, () => this.tlmMain.emit());
  }

  /** What was typed last has just reached the store, and may have turned out to be wrong. */
  private runAction(action: FlowAction, askPage: () => void): void {
    const step = this.ownStep;
    if (step && step.actions?.[action]?.state !== ButtonState.DISABLED) {
      this.flowFacade.runAction(step, action, askPage);
    }
  }

  /** Pages beneath are alive: what they say meanwhile counts once theirs is the current step again. */
  private followPage(): void {
    const canGoOn$ = toObservable(this.canGoOn).pipe(switchMap((canGoOn$) => canGoOn$ ?? NEVER));
    const isCurrent$ = toObservable(this.name).pipe(
      switchMap((name) => this.store.select(isCurrentStep(name, this.pathParam))),
    );
    combineLatest([canGoOn$, isCurrent$])
      .pipe(takeUntilDestroyed())
      .subscribe(([canGoOn, isCurrent]) => {
        if (isCurrent) {
          const state = canGoOn ? ButtonState.ENABLED : ButtonState.DISABLED;
          this.flowFacade.setFlowActionState(FlowAction.MAIN, state, this.name());
        }
      });
  }
}
