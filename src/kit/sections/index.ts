import type { Type } from '@angular/core';
import { KitTemplatesComponent } from './templates.component';

/** One component for each card of the kit page, in the order in which they show. */
export const kitSections: Type<unknown>[] = [KitTemplatesComponent];
