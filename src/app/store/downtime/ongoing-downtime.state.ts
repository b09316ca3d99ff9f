import { Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import {
  DowntimeClearDowntime,
  DowntimeUpdateDowntime,
  DowntimeUpdateLogoutAlertState,
  DowntimeUpdateWarningShownState,
} from './downtime.actions';

export interface OngoingDowntimeStateModel {
  validFrom: Date | null;
  validTo: Date | null;
  hasShownWarning: boolean;
  hasShownLogout: boolean;
}

type DowntimeContext = StateContext<OngoingDowntimeStateModel>;

const noDowntime: OngoingDowntimeStateModel = {
  validFrom: null,
  validTo: null,
  hasShownWarning: false,
  hasShownLogout: false,
};

/** The next maintenance window and what the participant has been told of it. */
@State<OngoingDowntimeStateModel>({ name: 'ongoingDowntime', defaults: noDowntime })
@Injectable()
export class OngoingDowntimeState {
  @Selector()
  static getDowntimeStartDate(state: OngoingDowntimeStateModel): Date | null {
    return state.validFrom;
  }

  @Selector()
  static getDowntimeEndDate(state: OngoingDowntimeStateModel): Date | null {
    return state.validTo;
  }

  @Selector()
  static getDowntimeWarningState(state: OngoingDowntimeStateModel): boolean {
    return state.hasShownWarning;
  }

  @Selector()
  static getLogoutToastState(state: OngoingDowntimeStateModel): boolean {
    return state.hasShownLogout;
  }

  @Action(DowntimeUpdateDowntime)
  updateDowntime(context: DowntimeContext, { payload }: DowntimeUpdateDowntime): void {
    context.setState({ ...noDowntime, validFrom: payload.validFrom ?? null, validTo: payload.validTo ?? null });
  }

  @Action(DowntimeClearDowntime)
  clearDowntime(context: DowntimeContext): void {
    context.setState(noDowntime);
  }

  @Action(DowntimeUpdateWarningShownState)
  updateWarningShown(context: DowntimeContext, { payload }: DowntimeUpdateWarningShownState): void {
    context.patchState({ hasShownWarning: payload });
  }

  @Action(DowntimeUpdateLogoutAlertState)
  updateLogoutShown(context: DowntimeContext, { payload }: DowntimeUpdateLogoutAlertState): void {
    context.patchState({ hasShownLogout: payload });
  }
}
