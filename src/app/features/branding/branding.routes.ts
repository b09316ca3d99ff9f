import type { Routes } from '@angular/router';
import { BrandingComponent } from './branding.component';

export const brandingRoutes: Routes = [{ path: '', component: BrandingComponent }];
