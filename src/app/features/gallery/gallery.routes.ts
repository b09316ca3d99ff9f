import type { Routes } from '@angular/router';
import { GallerySectionPage } from './gallery-section.page';
import { GalleryPage } from './gallery.page';
import { GalleryWizardPage, GalleryWizardStepPage } from './wizard/gallery-wizard.page';

export const galleryRoutes: Routes = [
  { path: '', component: GalleryPage },
  {
    path: 'wizard',
    component: GalleryWizardPage,
    children: [{ path: ':step', component: GalleryWizardStepPage }],
  },
  { path: ':section', component: GallerySectionPage },
];
