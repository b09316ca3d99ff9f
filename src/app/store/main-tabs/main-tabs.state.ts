/*
 * Keeps one entry for each member of MainTabName, starting with none selected or flagged. Both
 * actions map the list to a new one, so its order and length never change.
 */
import { Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { MainTabName, MainTabsFlagTab, MainTabsSelectTab } from './main-tabs.actions';

export interface MainTab {
  name: MainTabName;
  selected?: boolean;
  flagged?: boolean;
}

export interface MainTabsStateModel {
  /** In the order of the tab bar. */
  tabs: MainTab[];
}

/** Which of the main tabs is shown and which has something new. */
@State<MainTabsStateModel>({
  name: 'mainTabs',
  defaults: { tabs: Object.values(MainTabName).map((name) => ({ name })) },
})
@Injectable()
export class MainTabsState {
  @Selector()
  static getTabs(state: MainTabsStateModel): MainTab[] {
    return state.tabs;
  }

  @Action(MainTabsSelectTab)
  setSelectedTab(context: StateContext<MainTabsStateModel>, { name }: MainTabsSelectTab): void {
    const { tabs } = context.getState();
    // All tabs are rewritten, so that selecting one unselects the others. The name is a plain
    // string: one that matches no tab leaves none selected. Flags are kept.
    context.patchState({ tabs: tabs.map((tab) => ({ ...tab, selected: tab.name === name })) });
  }

  @Action(MainTabsFlagTab)
  flagTab(context: StateContext<MainTabsStateModel>, { name, flagged }: MainTabsFlagTab): void {
    const { tabs } = context.getState();
    // Selecting a tab does not clear its flag; that takes this action with flagged false.
    context.patchState({ tabs: tabs.map((tab) => (tab.name === name ? { ...tab, flagged } : tab)) });
  }
}
