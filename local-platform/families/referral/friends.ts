import type { Referee } from '../../../src/core/wire/referral.ts';
import { randomFrom } from '../../world/random.ts';
import { DAY, monthInZone } from '../../world/time.ts';
import type { Customer } from '../customers/customer.ts';
import type { Customers } from '../customers/customers.ts';

/** What the operator has made on somebody's bets, by month. */
type Takings = ReadonlyMap<string, number>;

export interface Friend extends Omit<Referee, 'directRevenue' | 'indirectRevenue'> {
  own: Takings;
  /** On the bets of those whom this friend has invited. */
  friends: Takings;
}

/** The customer whose friends have accounts at other shops: they are known by their figures alone. */
const WELL_KNOWN = 'demo-friends';
const ELSEWHERE: readonly [firstName: string | undefined, lastName: string, login: string, refereesCount: number][] = [
  ['Ines', 'Moreau', '+33639980163', 4],
  [undefined, 'Okafor', 'tobi.okafor@mail.example', 0],
  ['Alexandra', 'Vandenberghe', 'a.vandenberghe@mail.example', 0],
  ['Lucas', 'Brandt', '+447700900271', 2],
  ['Marta', 'Silva', '+447700900655', 1],
  ['Elena', 'Grottarossa', 'elena.grottarossa@mail.example', 0],
  ['Yann', 'Kerdrezec', '+33639980171', 3],
  ['Marta', 'Vilaclara', 'marta.vilaclara@mail.example', 0],
  ['Eric', 'Zandbeek', 'eric.zandbeek@mail.example', 1],
  ['Awa', 'Traoressi', '+33639980178', 0],
  ['Djeneba', 'Kouyatin', '+33639980182', 2],
  ['Hugo', 'Malvern', '+447700900318', 0],
];
const MONTHS = 6;
const MONTH = 30 * DAY;

export function friendsOf(customer: Customer, customers: Customers, now: number, zone?: string): Friend[] {
  const registered = customers.invitedBy(customer).map((friend): Friend => {
    const { firstName, lastName } = friend.info.profile;
    const lastBet = Math.max(...friend.bets.map(({ placedAt }) => placedAt));
    const invited = customers.invitedBy(friend);
    return {
      firstName,
      lastName,
      login: friend.login,
      ...(friend.bets.length ? { lastBetDate: new Date(lastBet).toISOString() } : {}),
      refereesCount: invited.length,
      own: takingsOf([friend], zone),
      friends: takingsOf(invited, zone),
    };
  });
  return [...registered, ...(customer.login === WELL_KNOWN ? friendsElsewhere(now, zone) : [])];
}

function takingsOf(customers: readonly Customer[], zone?: string): Takings {
  const takings = new Map<string, number>();
  for (const { type, amount, dateTime } of customers.flatMap(({ bookings }) => bookings)) {
    if (type !== 'BetPlaced' && type !== 'BetPaid') continue;
    const month = monthInZone(Date.parse(dateTime), zone);
    takings.set(month, (takings.get(month) ?? 0) - amount);
  }
  return takings;
}

function friendsElsewhere(now: number, zone?: string): Friend[] {
  return ELSEWHERE.map(([firstName, lastName, login, refereesCount], place) => {
    const random = randomFrom(place);
    // Who has no first name has never bet.
    const isActive = !!firstName;
    const takings = (most: number): Takings =>
      new Map(
        Array.from({ length: isActive ? MONTHS : 0 }, (_, ago) => [
          monthInZone(now - ago * MONTH, zone),
          Math.round((random() - 0.3) * most),
        ]),
      );
    return {
      ...(firstName ? { firstName } : {}),
      lastName,
      login,
      ...(isActive ? { lastBetDate: new Date(now - Math.round((place + random()) * DAY)).toISOString() } : {}),
      refereesCount,
      own: takings(60),
      friends: takings(refereesCount * 40),
    };
  });
}
