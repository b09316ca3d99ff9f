import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  Injector,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormGroup } from '@angular/forms';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { filter, skip, Subject, switchMap } from 'rxjs';
import { formatted } from '@app/base/formatting';
import { AppActiveState } from '@app/server/session/application.actions';
import type { DispatchTarget } from '@app/server/actions/auth.actions';
import { TwoFaChannel, TwoFaSource } from '@app/server/actions/two-fa.actions';
import { AuthAppStatus } from '@app/server/auth-app/auth-app-status';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { ListDisplayType, ListItemType, type LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import { OwnModalPage } from '@app/interaction/modal/own-modal-page';
import { CODE_FIELD } from '@app/store/two-fa/handle-two-fa-errors';
import { SecurityCodeFacade } from '@app/store/two-fa/security-code.facade';
import { TalvorAccessMode, TwoFaAlertAction } from '@app/store/two-fa/two-fa.types';
import { FieldFormControl } from '@app/shared/forms/model';
import { DialogNameDirective } from '@app/shared/modal/dialog-name.directive';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { IconComponent } from '@app/shared/page/icon/icon.component';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { SecurityCodeInputComponent } from '@app/shared/two-fa/security-code-input.component';
import { TalvorAccessComponent } from '@app/shared/two-fa/talvor-access.component';

const emptyingActions: unknown[] = [
  TwoFaAlertAction.REQUEST_NEW_CODE,
  TwoFaAlertAction.DISMISS,
  TwoFaAlertAction.USE_DIFFERENT_CODE,
];

const requestPasswordLetter: LookupListItem = {
  type: ListItemType.ACTION,
  title: 'twoStepVerification.link.RequestPasswordLetter',
  subtitle: null,
  code: 'openRequestPassword',
};

/** Asks the participant to show who they are before the server does what they have asked for. */
@Component({
  selector: 'tlm-two-fa-modal',
  imports: [
    AddSuffixPipe,
    ButtonComponent,
    DialogNameDirective,
    IconComponent,
    InnerHTMLDirective,
    LoadableDirective,
    ModalPageComponent,
    SecurityCodeInputComponent,
    TalvorAccessComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './two-fa-modal.component.html',
  styleUrl: './two-fa-modal.component.css',
})
export class TwoFaModalComponent {
  protected readonly source = TwoFaSource.CHALLENGE;
  protected readonly otherWayButton = 'try-another-channel';
  protected readonly form = new FormGroup({ codeInput: new FieldFormControl('', CODE_FIELD) });

  private readonly facade = inject(SecurityCodeFacade);
  private readonly loadingService = inject(LoadingService);
  private readonly modalService = inject(ModalService);
  private readonly ownPage = inject(OwnModalPage);
  private readonly translateService = inject(TranslateService);
  private readonly injector = inject(Injector);
  /** The last one could not be asked for, so the same way may be chosen again. */
  private isCodeMissing = false;
  private readonly codeInput = viewChild(SecurityCodeInputComponent);

  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  /** A later challenge takes the place of the one for which the card was opened. */
  protected readonly twoFaRequiredErrorData = computed(() => this.viewState().twoFaRequiredErrorData?.data);
  protected readonly currentChannel = signal<TwoFaChannel>(this.facade.getChannel());
  protected readonly phoneNumber = computed(() => formatted(this.twoFaRequiredErrorData()?.phoneNumber));
  protected readonly showsAccessApp = computed(
    () => this.currentChannel() === TwoFaChannel.ACCESS_APP && this.viewState().isAccessAppSupportedAndActive,
  );
  protected readonly isToInstall = computed(() => this.viewState().talvorAccessMode === TalvorAccessMode.INSTALL);

  constructor() {
    this.facade.source = this.source;
    // Its first value ends the loading of the button that has led here, so that the card can be used.
    const destroyed$ = new Subject<void>();
    inject(DestroyRef).onDestroy(() => destroyed$.next());
    const isChecking$ = this.facade.isValidatingCodeOnBoarding$;
    // A check goes on without its card, and nobody may send again or leave what it is about to carry out.
    const isOver$ = destroyed$.pipe(switchMap(() => isChecking$.pipe(filter((isChecking) => !isChecking))));
    this.loadingService.loadWhile({ while: isChecking$, until: isOver$ });
    effect(() => {
      this.currentChannel.set(this.twoFaRequiredErrorData()?.channel ?? TwoFaChannel.SMS);
      untracked(this.codeInput)?.resetOnTwoFAChallenge();
    });
    this.facade.lastAlert$
      .pipe(
        skip(1),
        filter(({ isShowing }) => !isShowing),
        takeUntilDestroyed(),
      )
      .subscribe(({ action }) => this.followAlert(action));
    this.facade.twoFACodeRequested$
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.codeInput()?.resetOnTwoFAChallenge());
    this.facade.appState$.pipe(takeUntilDestroyed()).subscribe((state) => {
      if (state === AppActiveState.FOREGROUND && this.facade.getAuthStatus() === AuthAppStatus.DISPATCHED) {
        this.facade.pollTwoFaStatus(this.source);
      }
    });
  }

  /** What a quick participant has typed by then stays. */
  ionViewDidEnter(): void {
    this.codeInput()?.focusField();
  }

  protected verifyCode(code: string): void {
    this.facade.verifyTwoFaCode(code, this.source);
  }

  protected requestCode(): void {
    this.askForCode(this.facade.getChannel());
  }

  protected useAccessApp(mode: TalvorAccessMode): void {
    if (mode === TalvorAccessMode.CHALLENGE) {
      this.facade.requestTwoFaCode(TwoFaChannel.ACCESS_APP, undefined, 'open-access-app');
    } else if (mode === TalvorAccessMode.INSTALL) {
      this.facade.installAccessApp();
    }
  }

  protected selectDevice(device: DispatchTarget): void {
    this.facade.requestTwoFaCode(TwoFaChannel.ACCESS_APP, device);
  }

  protected async showChangeMethodModal(): Promise<void> {
    const args = [this.phoneNumber()];
    const methods = this.facade.getChannelListItems().map((item) => ({
      ...item,
      subtitle: this.translateService.instant(item.subtitle ?? '', { args }) as string,
    }));
    const result = await this.modalService.openModalList({
      list: [...methods, requestPasswordLetter],
      untilGone: true,
      componentProps: {
        displayType: ListDisplayType.SIMPLE,
        listTitle: 'twoStepVerification.title.ChangeMethod',
        showSelection: false,
        cssClass: 'modal-backdrop',
      },
    });
    const chosen = result?.selectedItem;
    if (chosen?.code === requestPasswordLetter.code) {
      this.resetAccount();
      return;
    }
    if (chosen && (chosen.code !== this.facade.getChannel() || this.isCodeMissing)) {
      this.changeChannel(chosen.code as TwoFaChannel);
    }
    // After the authenticator app the field has yet to come.
    afterNextRender(() => this.codeInput()?.clearAndFocusField(), { injector: this.injector });
  }

  protected resetAccount(): void {
    void this.modalService.openModalPage({ page: 'TwoFaResetAccount', mode: 'fullscreen' });
  }

  protected reportConcern(): void {
    void this.modalService.openModalPage({ page: 'ContactUs', mode: 'card' });
  }

  /** The page beneath says by itself that nothing was done. */
  protected leave(): void {
    this.facade.source = TwoFaSource.ONBOARDING;
  }

  private changeChannel(channel: TwoFaChannel): void {
    // Shown in the button: a loading over the whole screen would take the focus from the code.
    this.askForCode(channel, this.otherWayButton);
    this.currentChannel.set(channel);
  }

  private askForCode(channel: TwoFaChannel, button?: string): void {
    this.isCodeMissing = false;
    this.facade.requestTwoFaCode(channel, undefined, button).subscribe({ error: () => (this.isCodeMissing = true) });
  }

  private followAlert(action: string | null | undefined): void {
    if (emptyingActions.includes(action)) {
      this.codeInput()?.clearAndFocusField();
    } else if (action === TwoFaAlertAction.EXIT_CHALLENGE && !this.facade.isAccessAppSupportedAndActive()) {
      void this.ownPage.close();
    } else {
      this.codeInput()?.startAgainAfterAlert();
    }
  }
}
