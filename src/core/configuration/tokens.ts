import { inject, InjectionToken } from '@angular/core';
import { Scope } from '../wire/configuration-enumerations';
import type { OperatorConfiguration } from '../wire/operator-configuration';
import { buildEnvironment } from './build-environment';

/**
 * What the operator offers: one record, empty until the start-up has filled it.
 * Keep the reference, never a copy, and read it after the start-up.
 */
export const CustomerOperatorConfigurationToken = new InjectionToken<OperatorConfiguration>(
  'CustomerOperatorConfiguration',
  { providedIn: 'root', factory: () => ({}) as OperatorConfiguration },
);

/** The same record under its general name. */
export const OperatorConfigurationToken = new InjectionToken<OperatorConfiguration>('OperatorConfiguration', {
  providedIn: 'root',
  factory: () => inject(CustomerOperatorConfigurationToken),
});

export const NatifToken = new InjectionToken<boolean>('natifToken', {
  providedIn: 'root',
  factory: () => buildEnvironment.natif,
});

export const KioskToken = new InjectionToken<boolean>('kioskToken', {
  providedIn: 'root',
  factory: () => buildEnvironment.kiosk,
});

export const ProdToken = new InjectionToken<boolean>('prodToken', {
  providedIn: 'root',
  factory: () => buildEnvironment.production,
});

export const ScopeToken = new InjectionToken<Scope>('Scope', {
  providedIn: 'root',
  factory: () => (inject(KioskToken) ? Scope.Kiosk : Scope.Customer),
});
