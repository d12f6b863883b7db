import { InjectionToken, type Type } from '@angular/core';

/** The view that asks for a login in a popin, on screens that are wide enough. */
export const LoginPopin = new InjectionToken<Type<unknown>>('LoginPopin');

/** The view that invites to the operator's notifications, once on each device. */
export const NotificationPopin = new InjectionToken<Type<unknown>>('NotificationPopin');
