/*
 * Holds the action items of the menu and carries out what the menu opens. The selectors combine
 * the items with the capabilities and reduce the participant to what the page shows. The actions
 * either open a modal page or dispatch a symbolic link action, and they return the result so that
 * NGXS completes the action only when that work is done.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { getRawValue } from '@app/base/helpers';
import { BuildConfig } from '@app/base/settings/build-config';
import { CapabilityName } from '@app/server/session/capabilities.actions';
import { TranslateState } from '@app/server/language/translate.state';
import { CapabilitiesState } from '@app/server/session/capabilities.state';
import { UserState, type UserStateModel } from '@app/server/session/user.state';
import {
  SymbolicLinksHandleNotSupportedActionForAdmin,
  SymbolicLinksHandleTriggerLinkRequest,
  SymbolicLinkSource,
} from '@app/interaction/symbolic-links/symbolic-links.actions';
import { ModalService } from '@app/interaction/modal/modal.service';
import { MoreOpenChangePassword, MoreOpenContactUs, MoreStartUserSurveyFromMore } from './more.actions';

export enum MoreActionItemId {
  GENERATE_PLAN_STATEMENT = 'GENERATE_PLAN_STATEMENT',
}

export interface MoreActionItem {
  /** Translation key. */
  label: string;
  icon: string;
  /** Without it the button is always there. */
  capabilityName?: CapabilityName;
  id: MoreActionItemId;
}

/**
 * A value that is not known is null, except the userId, which falls back to an empty string.
 */
export interface MoreUserData {
  userId: string;
  userName: string | null;
  lastLogin: Date | null;
}

export interface MoreStateModel {
  actionItems: MoreActionItem[];
}

/** The menu of everything that has no tab of its own. */
@State<MoreStateModel>({
  name: 'more',
  defaults: {
    actionItems: [
      {
        label: 'mainNavigation.link.GeneratePlanStatement',
        icon: 'reader-outline',
        capabilityName: CapabilityName.PHS_SWITCH,
        id: MoreActionItemId.GENERATE_PLAN_STATEMENT,
      },
    ],
  },
})
@Injectable()
export class MoreState {
  private readonly store = inject(Store);
  private readonly modalService = inject(ModalService);

  /**
   * The parameters follow the order of this array: first the model, then the function that
   * CapabilitiesState supplies. The list is worked out again when either changes.
   */
  @Selector([MoreState, CapabilitiesState.isCapabilityEnabled])
  static getActionItems({ actionItems }: MoreStateModel, isEnabled: (name: string) => boolean): MoreActionItem[] {
    // The plan statement needs PHS_SWITCH to be enabled; an item without a capabilityName passes
    // without asking.
    return actionItems.filter(({ capabilityName }) => !capabilityName || isEnabled(capabilityName));
  }

  @Selector([UserState.getParticipant])
  static getUserData(participant: UserStateModel['participant']): MoreUserData {
    // Both names have to be there: 'Anna' and 'Keller' give 'Anna Keller', but 'Anna' and null
    // give null. A missing participant still gives a complete object, so that callers need no
    // check of their own.
    const names = [getRawValue(participant?.firstName), getRawValue(participant?.lastName)];
    return {
      userId: participant?.userId ?? '',
      userName: names.every((name) => !!name) ? names.join(' ') : null,
      lastLogin: participant?.lastLogin ?? null,
    };
  }

  @Action(MoreOpenChangePassword)
  openChangePassword(context: StateContext<MoreStateModel>): Observable<unknown> | Promise<unknown> {
    // The check stands in the handler and not in the page, so it holds wherever the action is
    // dispatched from. In the admin view no modal page is opened.
    return BuildConfig.isAdminView
      ? context.dispatch(new SymbolicLinksHandleNotSupportedActionForAdmin())
      : this.modalService.openModalPage({ page: 'ChangePassword', mode: 'card' });
  }

  @Action(MoreOpenContactUs)
  openContactUs(): Promise<unknown> {
    return this.modalService.openModalPage({ page: 'ContactUs', mode: 'card' });
  }

  @Action(MoreStartUserSurveyFromMore)
  startUserSurvey(context: StateContext<MoreStateModel>): Observable<unknown> {
    // The survey takes the same way as a symbolic link, with MORE_PAGE as its source. The language
    // is read once, at the moment of the dispatch, so a later change of language does not reach a
    // request already made.
    return context.dispatch(
      new SymbolicLinksHandleTriggerLinkRequest({
        type: 'satisfactionSurvey',
        id: null,
        source: SymbolicLinkSource.MORE_PAGE,
        exitTo: null,
        args: { lang: this.store.selectSnapshot(TranslateState.getLanguage).code },
        startLoading: true,
      }),
    );
  }
}
