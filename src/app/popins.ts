import { InjectionToken, type Type } from '@angular/core';

/** A view that is loaded when it is first shown. */
export type LazyView = () => Promise<Type<unknown>>;

/** Asks for a login in a popin, on screens that are wide enough. */
export const LoginPopin = new InjectionToken<LazyView>('LoginPopin', {
  providedIn: 'root',
  factory: () => async () => (await import('../auth/login/panel/login.component')).LoginComponent,
});

/** Invites to the operator's notifications, once on each device. */
export const NotificationPopin = new InjectionToken<LazyView>('NotificationPopin', {
  providedIn: 'root',
  factory: () => async () =>
    (await import('../auth/login/notices/notification-popin.component')).NotificationPopinComponent,
});
