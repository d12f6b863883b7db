import { CustomerState, KycProfileStatus, LoginErrorCode } from '../../../src/core/wire/customer.ts';
import type { PastWriter } from '../../past/past-writer.ts';
import { yearOfBets } from '../../past/year.ts';
import type { StateChanges } from './customer.ts';
import { backMissing, expired, silver } from './own-words.ts';

export const DEMO_PASSWORD = 'Larkfield1';
export const DAY = 86_400_000;

type Person = [firstName: string, lastName: string, city: string, country: string, referralCode: string];

export interface DemoCustomer {
  login: string;
  person: Person;
  /** What sets this customer apart. */
  state?: StateChanges;
  /** What was done before the platform started. */
  past?: (past: PastWriter) => void;
  /** The won bets are news at the next login. */
  announcesWins?: boolean;
}

/** 50.00 are left of it. */
export function ordinaryPast(past: PastWriter): void {
  past.move(9, { type: 'Deposit', provider: 'Niubiz', amount: 60 });
  past.bet(8, 10, ['Lost']);
  past.bet(6, 20, ['Won']);
  past.leave(5, 50);
}

/** Everybody who can log in from the start, each in one state that the application reacts to. */
export function demoCustomers(now: number): DemoCustomer[] {
  const inDays = (days: number): string => new Date(now + days * DAY).toISOString();
  const refused = (code: LoginErrorCode, additionalData?: Record<string, unknown>): StateChanges => ({
    refusal: { code, ...(additionalData ? { additionalData } : {}) },
  });
  const identity = (profileStatus: KycProfileStatus | undefined, reason?: string): StateChanges => ({
    state: CustomerState.LoginValidated,
    profile: { profileStatus, ...(reason ? { reason, message: reason } : {}) },
  });

  return [
    {
      login: 'demo',
      person: ['Amara', 'Kestrel', 'Kingsmere', 'United Kingdom', 'CDZJTM'],
      past(past) {
        past.move(20, { type: 'Deposit', provider: 'Niubiz', amount: 300 });
        past.bet(12, 60, ['Lost']);
        past.bet(11, 50, ['Won', 'Won']);
        past.move(10, { type: 'Loyalty', loyaltyPoints: 19 });
        past.bet(5, 80, ['Won']);
        past.move(2, { type: 'Bonus', freeAmount: 10 });
        past.leave(1, 250);
      },
    },
    { login: '+33639980145', person: ['Julien', 'Marvaudet', 'Valmorin', 'France', 'WF3VEJ'] },
    {
      login: 'demo-password',
      person: ['Mireille', 'Toussandre', 'Port-Cendré', 'France', 'V3AMW8'],
      state: { mustChangePassword: true },
    },
    {
      login: 'demo-locked',
      person: ['Teodor', 'Lindqvarn', 'Frosthamn', 'Sverige', 'NJZ3JD'],
      state: { isLocked: true },
    },
    {
      login: 'demo-new',
      person: ['Nadia', 'Belkheroua', 'Rivecourbe', 'France', 'QXAQS2'],
      state: { ...identity(undefined), state: CustomerState.None },
    },
    {
      login: 'demo-blacklisted',
      person: ['Soren', 'Klitgaarden', 'Havnstrup', 'Danmark', '285MQT'],
      state: { state: CustomerState.Blacklisted },
    },
    {
      login: 'demo-terms',
      person: ['Basile', 'Ormereau', 'Bellegrange', 'France', 'D3E9Q5'],
      state: { hasAcceptedGcu: false },
    },
    {
      login: 'demo-break',
      person: ['Leah', 'Whitcomb-Dray', 'Saltbourne', 'United Kingdom', 'LXGD6N'],
      state: { selfExclusionEndDate: inDays(30) },
    },
    {
      login: 'demo-excluded',
      person: ['Remco', 'Duinhoven', 'Zilverkade', 'Nederland', 'NLVFUB'],
      state: { selfExclusionEndDate: '9999-12-31T00:00:00.000Z' },
    },
    {
      login: 'demo-low',
      person: ['Ida', 'Tannenfeld', 'Hafenburg', 'Deutschland', 'SB8RB8'],
      past(past) {
        past.move(6, { type: 'Deposit', provider: 'Niubiz', amount: 20 });
        past.bet(5, 18.5, ['Lost']);
      },
    },
    {
      login: 'demo-winner',
      person: ['Jonas', 'Uferbach', 'Silberfurt', 'Deutschland', 'LYENJT'],
      announcesWins: true,
      past(past) {
        past.move(6, { type: 'Deposit', provider: 'Niubiz', amount: 60 });
        past.bet(4, 10, ['Won']);
        past.bet(3, 5, ['Won', 'Won', 'Won', 'Won']);
        past.bet(2, 2, ['Won', 'Won', 'Won'], { k: 2 });
      },
    },
    {
      login: 'demo-level',
      person: ['Mounir', 'Tazrouane', 'Valmorin', 'France', 'H28268'],
      state: {
        notificationInformations: { loyaltyStatus: { icon: '/platform/files/lf/loyalty/silver.png', name: silver.en } },
      },
    },
    {
      login: 'demo-identity-sent',
      person: ['Paula', 'Serrazim', 'Arvela', 'Portugal', 'X6FC66'],
      state: identity(KycProfileStatus.ToBeVerified),
    },
    {
      login: 'demo-identity-missing',
      person: ['Celeste', 'Fontanarosa', 'Pontelago', 'Italia', 'G94477'],
      state: identity(KycProfileStatus.WaitingForCustomer, backMissing.en),
    },
    {
      login: 'demo-identity-rejected',
      person: ['Tomas', 'Peñaclara', 'Valdoro', 'España', 'YUQUCU'],
      state: identity(KycProfileStatus.Rejected, expired.en),
    },
    {
      login: 'demo-identity-none',
      person: ['Isabel', 'Rocamora-Luz', 'Torrevella', 'España', 'WD7UW3'],
      state: identity(undefined),
    },
    {
      login: 'demo-blocked',
      person: ['Victor', 'Halloway-Finn', 'Westhaven', 'United Kingdom', 'TPPVWC'],
      state: refused(LoginErrorCode.UserBlocked),
    },
    {
      login: 'demo-blocked-today',
      person: ['Karim', 'Benzarour', 'Corvanne', 'France', 'RLRU2C'],
      state: refused(LoginErrorCode.UserBlockedWithDuration, { endRestrictionDate: inDays(1 / 3) }),
    },
    {
      login: 'demo-elsewhere',
      person: ['Nina', 'Aardenkamp', 'Duinrode', 'Nederland', '8RTWHR'],
      state: refused(LoginErrorCode.ActiveSessionAlreadyExists, { device: 'Android' }),
    },
    {
      login: 'demo-negative',
      person: ['Antoine', 'Lesguerne', 'Brévigny', 'France', 'RHWP2M'],
      state: refused(LoginErrorCode.NegativeBalanceNotAllowed),
      past(past) {
        past.move(9, { type: 'Deposit', provider: 'Niubiz', amount: 20 });
        past.bet(8, 20, ['Lost']);
        past.move(7, { type: 'Correction', amount: -12.4, comment: 'Deposit returned by the bank' });
      },
    },
    {
      login: 'demo-closed',
      person: ['Salma', 'Oufkirane', 'Lugreval', 'France', 'P3EJFA'],
      state: refused(LoginErrorCode.UserSelfExcluded),
    },
    {
      login: 'demo-history',
      person: ['Kofi', 'Adjanbou', 'Port-Lagune', 'Côte d’Ivoire', 'ZHAYLT'],
      past: yearOfBets,
    },
  ];
}
