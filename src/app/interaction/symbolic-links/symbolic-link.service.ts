import { DOCUMENT, inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Store } from '@ngxs/store';
import { firstValueFrom, type Observable } from 'rxjs';
import { delay } from '@app/base/helpers';
import { isLoggedIn } from '@app/server/actions/auth.actions';
import { KeyboardService } from '@app/device/keyboard/keyboard.service';
import { KeyboardState } from '@app/device/keyboard/keyboard.state';
import { AlertCloseQuestion } from '../alert/alert.actions';
import {
  SymbolicLinksHandleLinkRequest,
  SymbolicLinksHandleNotSupportedAction,
  SymbolicLinksToCountFrowardNavigation,
  type SymbolicLinkType,
  type TriggerLinkRequest,
} from './symbolic-links.actions';
import { DocumentViewerOpenDocument } from '../document-viewer/document-viewer.actions';
import { FlowExit, FlowRequestCancellation } from '../flow/flow.actions';
import { FlowFacade } from '../flow/flow.facade';
import { getCurrentFlowName } from '../flow/flow.selectors';
import { LoadingService } from '../loading/loading.service';
import { ModalService } from '../modal/modal.service';
import { NavigationService } from '../navigation/navigation.service';
import { slideUpDownAnimation } from '../navigation/page-transition';
import { flowOfRequest, modalPageOfLink, pageOfLink, type LinkTarget } from './link-targets';

/** Times that the phone needs to show one change before the next. */
const Pause = { KEYBOARD: 150, PAGE: 200, MODAL: 100 } as const;

/** Schemes that hold a script or a page of their own instead of naming a place outside. */
const contentSchemes = /^(javascript|vbscript|data):/i;

/** Follows the links of server texts to the pages, wizards and other apps that they mean. */
@Injectable({ providedIn: 'root' })
export class SymbolicLinkService {
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly navigationService = inject(NavigationService);
  private readonly modalService = inject(ModalService);
  private readonly loadingService = inject(LoadingService);
  private readonly keyboardService = inject(KeyboardService);
  private readonly flowFacade = inject(FlowFacade);
  private readonly window = inject(DOCUMENT).defaultView!;

  readonly mapInternalNavigationUrl = pageOfLink;
  readonly mapInternalModalUrl = modalPageOfLink;
  readonly mapInternalFlowUrl = flowOfRequest;

  handleLinkRequest(url: string, navigationType?: SymbolicLinkType | null, startLoading = true): Observable<void> {
    return this.store.dispatch(new SymbolicLinksHandleLinkRequest(url, navigationType, startLoading));
  }

  /** Completes once the page, or the modal page, is shown. */
  async handleInternalLinkRequest(url: string, startLoading = false): Promise<void> {
    if (url === 'stepBack') {
      return this.flowFacade.validateAndGoBack();
    }
    const target = this.firstPageOf(pageOfLink(url));
    const modalPage = target ? undefined : modalPageOfLink(url);
    if (modalPage) {
      await this.hideKeyboard();
      await this.modalService.dismiss();
      await this.modalService.openModalPage({ page: modalPage, mode: 'card' });
    } else {
      await this.followTo(target, startLoading && !!target?.flowAnimation);
    }
  }

  async handleTriggerRequest(request?: TriggerLinkRequest | null): Promise<void> {
    if (request) {
      await this.followTo(flowOfRequest(request), !!request.startLoading);
    }
  }

  handleExternalLinkRequest(url: string): void {
    // Browsers skip blanks and control characters in front of and inside a scheme.
    if (contentSchemes.test(url.replace(/[\u0000-\u0020\u007f-\u00a0]/g, ''))) {
      this.store.dispatch(new SymbolicLinksHandleNotSupportedAction());
      return;
    }
    const opened = this.window.open(url, '_system', 'location=yes,enableViewportScale=yes,hidden=no');
    if (opened) {
      // A page outside must not be able to steer the app.
      opened.opener = null;
    }
  }

  handleEmailRequest(url: string): void {
    this.openOtherApp('mailto:', url);
  }

  handlePhoneRequest(url: string): void {
    this.openOtherApp('tel:', url);
  }

  handleDocumentLinkRequest(url: string): Observable<void> {
    return this.store.dispatch(new DocumentViewerOpenDocument(url));
  }

  /** Articles are shown by the website only. */
  handleArticleRequest(): void {}

  /** The phone keeps the app's page when it hands such an address to another app, so no new window is needed. */
  private openOtherApp(scheme: string, url: string): void {
    this.window.open(url.startsWith(scheme) ? url : scheme + url, '_self');
  }

  /** No login opens on top of a session: whoever is logged in begins with the overview. */
  private firstPageOf(target: LinkTarget | undefined): LinkTarget | undefined {
    return target?.url === '' && this.store.selectSnapshot(isLoggedIn) ? pageOfLink('OVERVIEW') : target;
  }

  private async followTo(target: LinkTarget | undefined, showsLoading: boolean): Promise<void> {
    if (!target) {
      this.store.dispatch(new SymbolicLinksHandleNotSupportedAction());
      return;
    }
    const load = () => (showsLoading ? this.loadingService.beginWork() : undefined);
    let endLoading = load();
    try {
      this.store.dispatch(new AlertCloseQuestion());
      await this.hideKeyboard();
      await this.leaveWizard();
      // The loading belongs to a page, which may have gone with its wizard.
      endLoading?.();
      endLoading = load();
      await this.walkTo(target);
      if (await this.modalService.getTopOverlay()) {
        await delay(Pause.MODAL);
        await this.modalService.dismissAll();
      }
    } finally {
      endLoading?.();
      this.countPagesToCome(0);
    }
  }

  private async walkTo({ url, forwardPaths = [], queryParams, flowAnimation }: LinkTarget): Promise<void> {
    if (forwardPaths.length && forwardPaths.at(-1) === this.router.url) {
      return;
    }
    let pagesToCome = forwardPaths.length;
    this.countPagesToCome(pagesToCome);
    if (flowAnimation) {
      await this.navigationService.navigateForward(url, {
        queryParams,
        animated: true,
        animation: slideUpDownAnimation,
        animationDirection: 'forward',
      });
    } else {
      await delay(Pause.PAGE);
      await this.navigationService.navigateForward(url, { queryParams });
    }
    for (const path of forwardPaths) {
      await delay(Pause.PAGE);
      this.countPagesToCome(--pagesToCome);
      await this.navigationService.navigateForward(path, { animated: false, animationDirection: 'forward' });
    }
  }

  private async leaveWizard(): Promise<void> {
    if (this.store.selectSnapshot(getCurrentFlowName)) {
      const left = this.store.dispatch([new FlowRequestCancellation(), new FlowExit()]);
      await firstValueFrom(left, { defaultValue: undefined });
    }
  }

  private async hideKeyboard(): Promise<void> {
    if (this.store.selectSnapshot(KeyboardState.isOpen)) {
      await this.keyboardService.hideKeyboard();
      await delay(Pause.KEYBOARD);
    }
  }

  private countPagesToCome(count: number): void {
    this.store.dispatch(new SymbolicLinksToCountFrowardNavigation(count));
  }
}
