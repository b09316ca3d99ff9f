import { createSelector, StateToken } from '@ngxs/store';

export type ModalMode = 'sheet' | 'card' | 'fullscreen';

/** One open modal page. */
export interface ModalQueueEntry {
  id: string;
  mode: ModalMode;
}

/** `modals` holds the page on top, or nothing once the last open page has been closed. */
export interface ModalStateModel {
  modals: ModalQueueEntry[];
  /** Every open page, newest first. */
  queuedModals: ModalQueueEntry[];
  isShowing: boolean;
  isConsoleButtonVisible: boolean;
}

export const MODAL_STATE = new StateToken<ModalStateModel>('modal');

/** Newest first. */
export const getOpenModals = createSelector([MODAL_STATE], (state) => state?.queuedModals ?? []);

export class ModalQueue {
  static readonly type = '[Modal] Queue';
  constructor(public readonly payload: ModalQueueEntry) {}
}

export class ModalShowModal {
  static readonly type = '[Modal] Show Modal';
  constructor(public readonly payload?: ModalQueueEntry) {}
}

export class ModalDismiss {
  static readonly type = '[Modal] Dismiss';
  constructor(public readonly id: string) {}
}

export class ModalCloseModal {
  static readonly type = '[Modal] Close Modal';
  constructor(public readonly id: string) {}
}
