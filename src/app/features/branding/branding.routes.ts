import type { Routes } from '@angular/router';
import { BrandingComponent } from './branding.page';

export const brandingRoutes: Routes = [{ path: '', component: BrandingComponent }];
