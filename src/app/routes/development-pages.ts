import { inject, type Type } from '@angular/core';
import type { Routes } from '@angular/router';
import { SignedInPart } from '@app/server/boot/signed-in-part';
import type { DeveloperPageName, ModalPageRefs } from '@app/interaction/modal/modal-pages';
import type { Wizards } from '../root-states';

/** The build puts `false` in its place wherever it optimises, and with that leaves out all that hangs on it. */
declare const ngDevMode: unknown;

/** Opens the developer console; no build for participants holds any of it. */
export const loadDeveloperConsole: (() => Promise<Type<unknown>>) | null = ngDevMode
  ? () => import('../features/console/console.component').then((m) => m.ConsoleComponent)
  : null;

export const developmentRoutes: Routes = ngDevMode
  ? [
      {
        path: 'gallery',
        // It shows parts of the session's pages without one.
        canActivate: [
          () =>
            inject(SignedInPart)
              .load()
              .then(() => true),
        ],
        loadChildren: () => import('../features/gallery/gallery.routes').then((m) => m.galleryRoutes),
      },
    ]
  : [];

export const developmentModalPages: Pick<ModalPageRefs, DeveloperPageName> = ngDevMode
  ? {
      Console: () => import('../features/console/console-modal.component').then((m) => m.ConsoleModalComponent),
      Test: () => import('../features/console/test-modal.component').then((m) => m.TestModalComponent),
    }
  : {};

export const loadDevelopmentWizards: (() => Promise<Wizards>) | null = ngDevMode
  ? () => import('../features/gallery/wizard/gallery-wizard.state').then((m) => m.galleryWizards)
  : null;
