import { Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { BuildConfig } from '@app/base/settings/build-config';
import { ReportAction, ReportPrepareModalPageEntry } from '@app/server/report/report.actions';
import {
  MODAL_STATE,
  ModalDismiss,
  ModalQueue,
  ModalShowModal,
  type ModalQueueEntry,
  type ModalStateModel,
} from './modal.actions';

type ModalContext = StateContext<ModalStateModel>;

/** Which modal pages are open. */
@State<ModalStateModel>({
  name: MODAL_STATE,
  defaults: {
    modals: [],
    queuedModals: [],
    isShowing: false,
    isConsoleButtonVisible: BuildConfig.isConsoleButtonVisible,
  },
})
@Injectable()
export class ModalState {
  @Selector()
  static getState(state: ModalStateModel): ModalStateModel {
    return state;
  }

  @Selector()
  static getIsShowing(state: ModalStateModel): boolean {
    return state.isShowing;
  }

  @Selector()
  static getModalStack(state: ModalStateModel): ModalQueueEntry[] {
    return state.modals;
  }

  @Selector()
  static getConsoleButtonVisibility(state: ModalStateModel): boolean {
    return state.isConsoleButtonVisible;
  }

  @Action(ModalQueue)
  queueModal(context: ModalContext, { payload }: ModalQueue): void {
    context.patchState({ queuedModals: [payload, ...context.getState().queuedModals] });
    context.dispatch([
      new ModalShowModal(payload),
      new ReportPrepareModalPageEntry({ id: payload.id }, ReportAction.MODAL_OPEN),
    ]);
  }

  @Action(ModalShowModal)
  showModal(context: ModalContext, { payload }: ModalShowModal): void {
    if (payload) {
      context.patchState({ modals: [payload], isShowing: true });
    }
  }

  /** Pages lie over one another and close in any order: what is shown then is the newest that is still open. */
  @Action(ModalDismiss)
  dismissModal(context: ModalContext, { id }: ModalDismiss): void {
    const queuedModals = context.getState().queuedModals.filter((entry) => entry.id !== id);
    context.patchState({ modals: queuedModals.slice(0, 1), queuedModals, isShowing: queuedModals.length > 0 });
    context.dispatch(new ReportPrepareModalPageEntry({ id }, ReportAction.MODAL_CLOSE));
  }
}
