import {
  MoreOpenAgreements,
  MoreOpenContactUs,
  MoreOpenDocuments,
  MoreOpenTasks,
  MoreOpenUserAccounts,
  MoreOpenUserDetails,
  MoreOpenUserPreferences,
  MoreOpenUserSecurity,
} from './more.actions';

export interface MoreItem {
  /** Title and subtitle are translation keys. */
  title: string;
  subtitle?: string;
  iconPath: string;
  /** Dispatched when the row is tapped. */
  action: object;
}

export interface MoreItemGroup {
  title: string;
  items: MoreItem[];
}

const item = (title: string, icon: string, action: object): MoreItem => ({
  title,
  iconPath: `assets/icons/menu-${icon}-default.svg`,
  action,
});

export const moreItemGroups: MoreItemGroup[] = [
  {
    title: 'mainNavigation.link.Library',
    items: [
      item('mainNavigation.link.Library_Documents', 'documents', new MoreOpenDocuments()),
      item('mainNavigation.link.Library_Tasks', 'tasks', new MoreOpenTasks()),
      item('mainNavigation.link.Library_Agreements', 'agreements', new MoreOpenAgreements()),
    ],
  },
  {
    title: 'mainNavigation.link.User_Preferences',
    items: [
      item('mainNavigation.link.User_Details', 'user', new MoreOpenUserDetails()),
      item('mainNavigation.link.User_Accounts', 'wallet', new MoreOpenUserAccounts()),
      item('personalData.link.User_Security', 'shield', new MoreOpenUserSecurity()),
      item('personalData.link.User_Preferences', 'preferences', new MoreOpenUserPreferences()),
    ],
  },
  {
    title: 'mainNavigation.link.HelpCenter',
    items: [item('mainNavigation.link.HelpCenter_ContactCenter', 'contact', new MoreOpenContactUs())],
  },
];
