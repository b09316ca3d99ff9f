/*
 * Describes the More menu once and derives two things from it: the item groups that the menu
 * component shows, and the routes of the pages behind the rows. Row and page therefore can't drift
 * apart, and a new row with a page needs no second entry elsewhere. The groups reach the component
 * through an injection token that is provided on the menu's own route.
 */
import type { Route, Routes } from '@angular/router';
import { provideStates } from '@ngxs/store';
import { LibraryAgreementsState } from '@app/store/agreements/library-agreements.state';
import { JointHolderDetailsState } from '@app/store/joint-holder/joint-holder-details.state';
import { MoreOpenContactUs } from '@app/store/more/more.actions';
import { MORE_ITEM_GROUPS, type MoreItemGroup } from '@app/store/more/more-items';
import { NpiUserDetailsState } from '@app/store/npi-details/npi-user-details.state';
import { LibraryTasksState } from '@app/store/tasks/library-tasks.state';
import { MoreComponent } from '../features/more/more.component';

/**
 * Whether `opens` has a `path` decides what a row is: with one it is a page and becomes a route,
 * without one it is an action and is passed on untouched. An action with a `path` property would
 * be taken for a page.
 */
interface MenuRow {
  /** Translation key. */
  title: string;
  /** Of the pictures "menu-…-default.svg". */
  icon: string;
  /** The page that the row opens, or the action that it starts. */
  opens: (Route & { path: string }) | MoreOpenContactUs;
}

/**
 * The menu under More and the pages that it opens. A page's `providers` hold the states that nobody else needs: before
 * the page is first opened they are missing, and whatever is sent to them does nothing.
 */
const menu: { title: string; rows: MenuRow[] }[] = [
  {
    title: 'mainNavigation.link.Library',
    rows: [
      {
        title: 'mainNavigation.link.Library_Documents',
        icon: 'documents',
        opens: {
          path: 'documents',
          // The documents page of a single plan loads this same component, so a change to it shows
          // in both places.
          loadComponent: () => import('../features/documents/documents.component').then((m) => m.DocumentsComponent),
        },
      },
      {
        title: 'mainNavigation.link.Library_Tasks',
        icon: 'tasks',
        opens: {
          path: 'tasks',
          providers: [provideStates([LibraryTasksState])],
          // By the router's default, a route's providers are created once and kept, so this state
          // stays registered after the page is left.
          loadComponent: () =>
            import('../features/task-library/task-library.component').then((m) => m.TaskLibraryComponent),
        },
      },
      {
        title: 'mainNavigation.link.Library_Agreements',
        icon: 'agreements',
        opens: {
          path: 'agreements',
          providers: [provideStates([LibraryAgreementsState])],
          loadComponent: () =>
            import('../features/agreements/library-agreements.component').then((m) => m.LibraryAgreementsComponent),
        },
      },
    ],
  },
  {
    title: 'mainNavigation.link.User_Preferences',
    rows: [
      {
        title: 'mainNavigation.link.User_Details',
        icon: 'user',
        opens: {
          path: 'user-details',
          providers: [provideStates([NpiUserDetailsState, JointHolderDetailsState])],
          loadComponent: () =>
            import('../features/personal-data/user-details.component').then((m) => m.UserDetailsComponent),
        },
      },
      {
        title: 'mainNavigation.link.User_Accounts',
        icon: 'wallet',
        opens: {
          path: 'bank-accounts',
          loadComponent: () =>
            import('../features/bank-accounts/bank-accounts.component').then((m) => m.BankAccountsComponent),
        },
      },
      {
        title: 'personalData.link.User_Security',
        icon: 'shield',
        opens: {
          path: 'security',
          loadComponent: () => import('../features/security/security.component').then((m) => m.SecurityComponent),
        },
      },
      {
        title: 'personalData.link.User_Preferences',
        icon: 'preferences',
        opens: {
          path: 'preferences',
          loadComponent: () =>
            import('../features/preferences/preferences.component').then((m) => m.PreferencesComponent),
        },
      },
    ],
  },
  {
    title: 'mainNavigation.link.HelpCenter',
    rows: [{ title: 'mainNavigation.link.HelpCenter_ContactCenter', icon: 'contact', opens: new MoreOpenContactUs() }],
  },
];

/**
 * The row with the icon "documents" gets the picture "assets/icons/menu-documents-default.svg" and
 * opens "/main/tabs/more/documents". The contact row keeps its action object in `opens`. The
 * address prefix is written out here, so it has to change along with the place where these routes
 * are mounted.
 */
const itemGroups: MoreItemGroup[] = menu.map(({ title, rows }) => ({
  title,
  items: rows.map(({ title, icon, opens }) => ({
    title,
    iconPath: `assets/icons/menu-${icon}-default.svg`,
    opens: 'path' in opens ? `/main/tabs/more/${opens.path}` : opens,
  })),
}));

/**
 * Of the eight menu rows seven hold a page and add their route; the contact row yields an empty
 * list, which `flatMap` drops. With the menu itself and the contact details that makes nine
 * routes.
 */
export const moreRoutes: Routes = [
  {
    path: '',
    pathMatch: 'full',
    providers: [{ provide: MORE_ITEM_GROUPS, useValue: itemGroups }],
    component: MoreComponent,
  },
  ...menu.flatMap(({ rows }) => rows.flatMap(({ opens }) => ('path' in opens ? opens : []))),
  {
    path: 'contact-details',
    // This page has no row in the menu, so it is listed apart and can only be reached by its
    // address.
    loadComponent: () =>
      import('../features/personal-data/contact-details.component').then((m) => m.ContactDetailsComponent),
  },
];
