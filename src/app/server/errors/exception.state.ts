import { Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { MessageSeverity } from '@app/base/enums';
import type { ServerMessage } from '@app/base/messages';
import {
  ExceptionApplicationException,
  ExceptionClearAll,
  ExceptionsClearFieldMessages,
  ExceptionServerException,
  ExceptionsSendFieldMessages,
  ExceptionsSendNonFieldMessages,
  ExceptionsTellOpenOutcomes,
} from './exception.actions';
import type { ServerError } from '../web-api/server-exception';

export interface ExceptionStateModel {
  app?: string | null;
  global: ServerError[];
  field: ServerMessage[];
  nonField: ServerMessage[];
  openOutcomes?: ServerMessage[];
}

type Context = StateContext<ExceptionStateModel>;

/** The failures that the pages show: the latest global ones and the server's messages for the page and its fields. */
@State<ExceptionStateModel>({
  name: 'exception',
  defaults: { app: null, global: [], field: [], nonField: [] },
})
@Injectable()
export class ExceptionState {
  @Selector()
  static getState(state: ExceptionStateModel): ExceptionStateModel {
    return state;
  }

  @Selector()
  static getFieldExceptions(state: ExceptionStateModel): ServerMessage[] {
    return state.field ?? [];
  }

  @Selector()
  static getNonFieldExceptions(state: ExceptionStateModel): ServerMessage[] {
    return [...(state.nonField ?? []), ...(state.openOutcomes ?? [])];
  }

  @Selector()
  static getAppException(state: ExceptionStateModel): string | null | undefined {
    return state.app;
  }

  @Selector()
  static getGlobalExceptions(state: ExceptionStateModel): ServerError[] {
    return state.global ?? [];
  }

  @Action(ExceptionClearAll)
  clearAll({ patchState }: Context): void {
    patchState({ global: [], field: [], nonField: [] });
  }

  @Action(ExceptionServerException)
  setServerExceptions({ patchState }: Context, { payload }: ExceptionServerException): void {
    patchState({ global: payload });
  }

  @Action(ExceptionApplicationException)
  setApplicationException({ patchState }: Context, { payload }: ExceptionApplicationException): void {
    const error = payload.message;
    patchState({ app: 'rejection' in error ? error.rejection.message : error.message });
  }

  @Action(ExceptionsSendFieldMessages)
  setFieldMessages({ patchState }: Context, { payload }: ExceptionsSendFieldMessages): void {
    patchState({ field: payload });
  }

  @Action(ExceptionsSendNonFieldMessages)
  setNonFieldMessages({ patchState }: Context, { payload }: ExceptionsSendNonFieldMessages): void {
    patchState({ nonField: payload });
  }

  @Action(ExceptionsTellOpenOutcomes)
  tellOpenOutcomes({ getState, patchState }: Context, { texts }: ExceptionsTellOpenOutcomes): void {
    const told = getState().openOutcomes ?? [];
    // A message that stays is the same one: a new one would come in beside it.
    const openOutcomes = texts.map(
      (text) =>
        told.find((message) => message.text === text) ?? {
          type: MessageSeverity.WARNING,
          text,
          field: null,
          fieldPath: null,
        },
    );
    patchState({ openOutcomes });
  }

  @Action(ExceptionsClearFieldMessages)
  clearFieldMessages({ patchState }: Context): void {
    patchState({ field: [] });
  }
}
