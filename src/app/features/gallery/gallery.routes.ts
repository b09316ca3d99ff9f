/*
 * Puts one resolver above all gallery routes, so it finishes before a page shows. The order
 * matters: 'wizard' must precede ':section', which would otherwise take that address for a section
 * name.
 */
import type { Routes } from '@angular/router';
import { speakGalleryLanguage } from './gallery-language';
import { GallerySectionPage } from './gallery-section.page';
import { GalleryPage } from './gallery.page';
import { GalleryWizardPage, GalleryWizardStepPage } from './wizard/gallery-wizard.page';

export const galleryRoutes: Routes = [
  {
    path: '',
    resolve: { language: speakGalleryLanguage },
    children: [
      { path: '', component: GalleryPage },
      {
        path: 'wizard',
        component: GalleryWizardPage,
        children: [{ path: ':step', component: GalleryWizardStepPage }],
      },
      { path: ':section', component: GallerySectionPage },
    ],
  },
];
