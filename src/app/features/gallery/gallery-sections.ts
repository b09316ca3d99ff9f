/*
 * Lists the sections that the gallery can open, each with an address part, a heading and a
 * function that fetches its component. It is plain data: importing it loads none of the
 * components, because each import sits inside a function that has not run yet. The gallery page
 * turns the entries into links, and the ':section' route receives the chosen name. A new section
 * needs an entry here but no route of its own.
 */
import type { Type } from '@angular/core';

/** One group of the kit, under the address "/gallery/" and its name. */
export interface GallerySection {
  /**
   * Must be unique, as the gallery page tracks its rows by it. The value 'wizard' is taken: a
   * route of that name comes before ':section' and would win.
   */
  name: string;
  title: string;
  /**
   * Starts loading the module at the first call; later calls resolve to the module already loaded.
   * The promise rejects when the file cannot be fetched, so a caller has to expect that.
   */
  load: () => Promise<Type<unknown>>;
}

/**
 * The order here is the order of the rows on the gallery page. The readonly type stops importers
 * from adding or sorting entries in place.
 */
export const gallerySections: readonly GallerySection[] = [
  {
    name: 'type',
    title: 'Type and surfaces',
    // The literal path lets the bundler give the section a chunk of its own, and lets the compiler
    // check that the named export exists.
    load: () => import('./sections/type.section').then((m) => m.TypeSection),
  },
  { name: 'icons', title: 'Icons', load: () => import('./sections/icons.section').then((m) => m.IconsSection) },
  { name: 'buttons', title: 'Buttons', load: () => import('./sections/buttons.section').then((m) => m.ButtonsSection) },
  {
    name: 'messages',
    title: 'Messages',
    load: () => import('./sections/messages.section').then((m) => m.MessagesSection),
  },
  {
    name: 'cards',
    title: 'Cards and lists',
    load: () => import('./sections/cards.section').then((m) => m.CardsSection),
  },
  { name: 'html', title: 'Server texts', load: () => import('./sections/html.section').then((m) => m.HtmlSection) },
  { name: 'pages', title: 'Page states', load: () => import('./sections/pages.section').then((m) => m.PagesSection) },
  {
    name: 'overlays',
    title: 'Modal pages',
    load: () => import('./sections/overlays.section').then((m) => m.OverlaysSection),
  },
  { name: 'fields', title: 'Fields', load: () => import('./sections/fields.section').then((m) => m.FieldsSection) },
  { name: 'dates', title: 'Dates', load: () => import('./sections/dates.section').then((m) => m.DatesSection) },
  {
    name: 'contact',
    title: 'Contact data',
    load: () => import('./sections/contact.section').then((m) => m.ContactSection),
  },
  { name: 'form', title: 'A form', load: () => import('./sections/form.section').then((m) => m.FormSection) },
  {
    name: 'server-form',
    title: 'A form of the server',
    load: () => import('./sections/server-form.section').then((m) => m.ServerFormSection),
  },
  {
    name: 'server-tasks',
    title: 'Tasks of the server',
    load: () => import('./sections/server-tasks.section').then((m) => m.ServerTasksSection),
  },
  { name: 'time', title: 'Waiting', load: () => import('./sections/time.section').then((m) => m.TimeSection) },
  {
    name: 'wizards',
    title: 'Wizards',
    load: () => import('./sections/wizards.section').then((m) => m.WizardsSection),
  },
  {
    name: 'tables',
    title: 'Tables',
    load: () => import('./sections/tables.section').then((m) => m.TablesSection),
  },
  {
    name: 'long-table',
    title: 'Long table',
    load: () => import('./sections/long-table.section').then((m) => m.LongTableSection),
  },
  {
    name: 'reload',
    title: 'Pages that load again',
    load: () => import('./sections/reload.section').then((m) => m.ReloadSection),
  },
  {
    name: 'totals',
    title: 'Totals and events',
    load: () => import('./sections/totals.section').then((m) => m.TotalsSection),
  },
  {
    name: 'controls',
    title: 'Sliders, segments, settings',
    load: () => import('./sections/controls.section').then((m) => m.ControlsSection),
  },
  {
    name: 'lists',
    title: 'Lists to choose from',
    load: () => import('./sections/lists.section').then((m) => m.ListsSection),
  },
  {
    name: 'codes',
    title: 'Security codes',
    load: () => import('./sections/codes.section').then((m) => m.CodesSection),
  },
  { name: 'calls', title: 'Server calls', load: () => import('./sections/calls.section').then((m) => m.CallsSection) },
  {
    name: 'questions',
    title: 'Questions',
    load: () => import('./sections/questions.section').then((m) => m.QuestionsSection),
  },
];
