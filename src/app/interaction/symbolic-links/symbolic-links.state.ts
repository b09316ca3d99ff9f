import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { MessageSeverity } from '@app/base/enums';
import { AlertQueue } from '@app/server/actions/alert.actions';
import { ReportPrepareLinkRequestEntry } from '@app/server/report/report.actions';
import { SymbolicLinksHandleExternalLinkRequest } from '@app/server/actions/symbolic-links.actions';
import {
  SymbolicLinksHandleArticleLinkRequest,
  SymbolicLinksHandleDocumentLinkRequest,
  SymbolicLinksHandleEmailLinkRequest,
  SymbolicLinksHandleInternalLinkRequest,
  SymbolicLinksHandleLinkRequest,
  SymbolicLinksHandleNotSupportedAction,
  SymbolicLinksHandleNotSupportedActionForAdmin,
  SymbolicLinksHandlePhoneLinkRequest,
  SymbolicLinksHandleTriggerLinkRequest,
  SymbolicLinksToCountFrowardNavigation,
  SymbolicLinkType,
} from './symbolic-links.actions';
import { kindOfLink, parseTriggerLink } from './link-text';
import { SymbolicLinkService } from './symbolic-link.service';

export interface SymbolicLinksStateModel {
  /** Pages that the link being followed has still to walk through; 0 when none is. */
  pendingNavigationCount: number;
}

type SymbolicLinksContext = StateContext<SymbolicLinksStateModel>;

const { INTERNAL, EXTERNAL, DOCUMENT, TRIGGER, ARTICLE, EMAIL, PHONE } = SymbolicLinkType;

/** Links that leave the app are reported. */
const outsideKinds: readonly SymbolicLinkType[] = [EXTERNAL, EMAIL, PHONE];

/** Takes every link of the server's texts and hands it to what can follow it. */
@State<SymbolicLinksStateModel>({ name: 'symbolicLinks', defaults: { pendingNavigationCount: 0 } })
@Injectable()
export class SymbolicLinksState {
  private readonly symbolicLinkService = inject(SymbolicLinkService);

  @Selector()
  static getPendingNavigationCount(state: SymbolicLinksStateModel): number {
    return state.pendingNavigationCount;
  }

  /** Completes at once, without waiting for what follows the link. */
  @Action(SymbolicLinksHandleLinkRequest)
  handleLinkRequest(
    context: SymbolicLinksContext,
    { url, navigationType, startLoading }: SymbolicLinksHandleLinkRequest,
  ): void {
    if (!url) {
      return;
    }
    const kind = kindOfLink(url, navigationType);
    if (outsideKinds.includes(kind)) {
      context.dispatch(new ReportPrepareLinkRequestEntry(url));
    }
    const request = requestOfKind(kind, url, startLoading);
    if (request) {
      context.dispatch(request);
    }
  }

  @Action(SymbolicLinksHandleInternalLinkRequest)
  handleInternalLinkRequest(
    _: SymbolicLinksContext,
    { url, startLoading }: SymbolicLinksHandleInternalLinkRequest,
  ): Promise<void> {
    return this.symbolicLinkService.handleInternalLinkRequest(url, startLoading);
  }

  @Action(SymbolicLinksHandleExternalLinkRequest)
  handleExternalLinkRequest(_: SymbolicLinksContext, { url }: SymbolicLinksHandleExternalLinkRequest): void {
    this.symbolicLinkService.handleExternalLinkRequest(url);
  }

  @Action(SymbolicLinksHandleDocumentLinkRequest)
  handleDocumentLinkRequest(
    _: SymbolicLinksContext,
    { url }: SymbolicLinksHandleDocumentLinkRequest,
  ): Observable<void> {
    return this.symbolicLinkService.handleDocumentLinkRequest(url);
  }

  @Action(SymbolicLinksHandleEmailLinkRequest)
  handleEmailLinkRequest(_: SymbolicLinksContext, { url }: SymbolicLinksHandleEmailLinkRequest): void {
    this.symbolicLinkService.handleEmailRequest(url);
  }

  @Action(SymbolicLinksHandlePhoneLinkRequest)
  handlePhoneLinkRequest(_: SymbolicLinksContext, { url }: SymbolicLinksHandlePhoneLinkRequest): void {
    this.symbolicLinkService.handlePhoneRequest(url);
  }

  @Action(SymbolicLinksHandleTriggerLinkRequest)
  handleTriggerLinkRequest(_: SymbolicLinksContext, { payload }: SymbolicLinksHandleTriggerLinkRequest): Promise<void> {
    return this.symbolicLinkService.handleTriggerRequest(payload);
  }

  @Action(SymbolicLinksHandleArticleLinkRequest)
  handleArticleLinkRequest(): void {
    this.symbolicLinkService.handleArticleRequest();
  }

  @Action(SymbolicLinksHandleNotSupportedAction)
  handleNotSupportedAction(
    context: SymbolicLinksContext,
    { payload }: SymbolicLinksHandleNotSupportedAction,
  ): Observable<void> {
    return context.dispatch(
      new AlertQueue({
        id: 'feature-not-supported',
        headerNlsKey: 'global.error.GenericAlertHeader',
        message: 'global.error.FeatureNotSupported',
        actions: [{ textKey: 'global.button.Ok', action: 'cancel' }],
        alertLevel: MessageSeverity.ERROR,
        ...payload,
      }),
    );
  }

  @Action(SymbolicLinksHandleNotSupportedActionForAdmin)
  handleNotSupportedActionForAdmin(context: SymbolicLinksContext): Observable<void> {
    return context.dispatch(
      new AlertQueue({
        id: 'feature-not-supported-for-admin',
        headerNlsKey: 'global.error.ActionUnavailable',
        message: 'global.error.FeatureNotSupportedAdmin',
        actions: [{ textKey: 'global.button.Ok', action: 'cancel' }],
        alertLevel: MessageSeverity.ERROR,
      }),
    );
  }

  @Action(SymbolicLinksToCountFrowardNavigation)
  countForwardNavigation(context: SymbolicLinksContext, { count }: SymbolicLinksToCountFrowardNavigation): void {
    context.patchState({ pendingNavigationCount: count });
  }
}

/** A kind that is none of the known ones has no request. */
function requestOfKind(kind: SymbolicLinkType, url: string, startLoading?: boolean): object | undefined {
  switch (kind) {
    case INTERNAL:
      return new SymbolicLinksHandleInternalLinkRequest(url, startLoading);
    case EXTERNAL:
      return new SymbolicLinksHandleExternalLinkRequest(url);
    case DOCUMENT:
      return new SymbolicLinksHandleDocumentLinkRequest(url);
    case TRIGGER:
      return new SymbolicLinksHandleTriggerLinkRequest(parseTriggerLink(url, startLoading));
    case ARTICLE:
      return new SymbolicLinksHandleArticleLinkRequest(url);
    case EMAIL:
      return new SymbolicLinksHandleEmailLinkRequest(url);
    case PHONE:
      return new SymbolicLinksHandlePhoneLinkRequest(url);
    default:
      return undefined;
  }
}
