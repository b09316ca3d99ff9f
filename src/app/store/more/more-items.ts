import { MoreOpenContactUs } from './more.actions';

export interface MoreItem {
  /** Title and subtitle are translation keys. */
  title: string;
  subtitle?: string;
  iconPath: string;
  /** What the row opens: the address of a page, or whatever the action does. */
  opens: string | object;
}

export interface MoreItemGroup {
  title: string;
  items: MoreItem[];
}

const item = (title: string, icon: string, opens: string | object): MoreItem => ({
  title,
  iconPath: `assets/icons/menu-${icon}-default.svg`,
  opens,
});

export const moreItemGroups: MoreItemGroup[] = [
  {
    title: 'mainNavigation.link.Library',
    items: [
      item('mainNavigation.link.Library_Documents', 'documents', '/main/tabs/more/documents'),
      item('mainNavigation.link.Library_Tasks', 'tasks', '/main/tabs/more/tasks'),
      item('mainNavigation.link.Library_Agreements', 'agreements', '/main/tabs/more/agreements'),
    ],
  },
  {
    title: 'mainNavigation.link.User_Preferences',
    items: [
      item('mainNavigation.link.User_Details', 'user', '/main/tabs/more/user-details'),
      item('mainNavigation.link.User_Accounts', 'wallet', '/main/tabs/more/bank-accounts'),
      item('personalData.link.User_Security', 'shield', '/main/tabs/more/security'),
      item('personalData.link.User_Preferences', 'preferences', '/main/tabs/more/preferences'),
    ],
  },
  {
    title: 'mainNavigation.link.HelpCenter',
    items: [item('mainNavigation.link.HelpCenter_ContactCenter', 'contact', new MoreOpenContactUs())],
  },
];
