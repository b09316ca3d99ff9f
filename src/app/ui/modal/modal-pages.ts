import { InjectionToken, type Type } from '@angular/core';

/** Every page that can be opened over another, by its name; loaded when it is first opened. */
export type ModalPages = Readonly<Record<string, () => Promise<Type<unknown>>>>;

export const MODAL_PAGES = new InjectionToken<ModalPages>('Modal pages');
