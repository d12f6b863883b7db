import type { Type } from '@angular/core';
import { ShellPartsSectionComponent } from './shell-parts.component';

/** One component for each card of the kit page, in the order in which they show. */
export const kitSections: Type<unknown>[] = [ShellPartsSectionComponent];
