import type { Routes } from '@angular/router';

/** Pages that serve to develop and test. The site has none: other builds replace this file. */
export const developmentRoutes: Routes = [];
