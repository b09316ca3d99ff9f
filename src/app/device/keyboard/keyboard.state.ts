/*
 * Keeps in the store whether the keyboard is open, beginning with closed. NativeKeyboardService
 * dispatches the action that changes it; in a browser, BrowserKeyboardService dispatches nothing,
 * so the value stays as it began.
 */
import { Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { KeyboardUpdateKeyboardStatus } from './keyboard.actions';

export interface KeyboardStateModel {
  isOpen: boolean;
}

@State<KeyboardStateModel>({ name: 'keyboard', defaults: { isOpen: false } })
@Injectable()
export class KeyboardState {
  @Selector()
  static getState(state: KeyboardStateModel): KeyboardStateModel {
    return state;
  }

  @Selector()
  static isOpen(state: KeyboardStateModel): boolean {
    return state.isOpen;
  }

  @Action(KeyboardUpdateKeyboardStatus)
  updateKeyboardStatus(context: StateContext<KeyboardStateModel>, { isOpen }: KeyboardUpdateKeyboardStatus): void {
    context.patchState({ isOpen });
  }
}
