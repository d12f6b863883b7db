import type { Type } from '@angular/core';
import { KitMessagesComponent } from './messages.component';
import { KitPopinsComponent } from './popins.component';
import { KitWidgetsComponent } from './widgets.component';

/** One component for each card of the kit page, in the order in which they show. */
export const kitSections: Type<unknown>[] = [KitPopinsComponent, KitMessagesComponent, KitWidgetsComponent];
