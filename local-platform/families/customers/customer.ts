import { randomBytes } from 'node:crypto';
import { roundHalfEven } from '../../../src/core/money/rounding.ts';
import { OperationHistoryStatus } from '../../../src/core/wire/account-history.ts';
import type {
  CustomerInfo,
  CustomerProfile,
  LoginErrorCode,
  NotificationInformations,
} from '../../../src/core/wire/customer.ts';
import type { PlacedBet } from '../../bets/placed-bet.ts';
import type { Clock } from '../../core/clock.ts';
import type { Booking, CustomerAccount, NewBooking } from '../../core/customer-accounts.ts';
import type { LiveMessages } from '../../core/family.ts';
import { merge } from '../../core/operator.ts';
import { withdrawalInformation } from './withdrawal-information.ts';

type Sums = Record<'balance' | 'freeBalance' | 'loyaltyBalance', number>;

/** The part of the record that does not follow from the bookings. */
export type CustomerRecord = Omit<CustomerInfo, keyof Sums | 'withdrawalInformation' | 'notificationInformations'>;

/** Why a login with the right password is refused all the same. */
export interface LoginRefusal {
  code: LoginErrorCode;
  additionalData?: Record<string, unknown>;
}

interface OwnState {
  password: string;
  refusal: LoginRefusal | null;
  notificationInformations: NotificationInformations | null;
}

export type StateChanges = Partial<Omit<CustomerRecord, 'profile'> & OwnState> & { profile?: Partial<CustomerProfile> };
export type CustomerChanges = StateChanges & Partial<Sums>;

/** Books everything that lies before the start of the platform. */
export type Past = (account: CustomerAccount) => void;

export class Customer implements CustomerAccount {
  password: string;
  refusal: LoginRefusal | null = null;
  wrongPasswords = 0;
  /** Brings new customers; theirs has brought this one. */
  readonly referralCode: string;
  invitedBy: Customer | null = null;
  private readonly booked: Booking[] = [];
  private readonly placed: PlacedBet[] = [];
  private past: Past | undefined;
  private isRecalling = false;
  /** Handed out with the record that follows a login, and only then. */
  private notifications: NotificationInformations | null = null;
  private record: CustomerRecord;
  private readonly clock: Clock;
  private readonly hubs: LiveMessages;

  constructor(record: CustomerRecord, password: string, referralCode: string, clock: Clock, hubs: LiveMessages) {
    this.record = record;
    this.password = password;
    this.referralCode = referralCode;
    this.clock = clock;
    this.hubs = hubs;
  }

  get id(): number {
    return this.record.id;
  }

  get login(): string {
    return this.record.login;
  }

  get email(): string {
    return this.record.profile.email;
  }

  get bookings(): readonly Booking[] {
    this.recall();
    return this.booked;
  }

  get bets(): PlacedBet[] {
    this.recall();
    return this.placed;
  }

  /** Whether anybody has asked for this customer's money or bets yet. */
  get isKnown(): boolean {
    return !this.past;
  }

  get info(): CustomerInfo {
    return {
      ...this.record,
      ...this.sums,
      withdrawalInformation: withdrawalInformation(this.bookings, this.sums.balance, this.clock.now()),
    };
  }

  get infoAfterLogin(): CustomerInfo {
    return this.notifications ? { ...this.info, notificationInformations: this.notifications } : this.info;
  }

  get sums(): Sums {
    const sum = (of: 'amount' | 'freeAmount' | 'loyaltyPoints') =>
      roundHalfEven(
        this.bookings.reduce((total, booking) => total + booking[of], 0),
        2,
      );
    return { balance: sum('amount'), freeBalance: sum('freeAmount'), loyaltyBalance: sum('loyaltyPoints') };
  }

  book(booking: NewBooking): Booking {
    const booked = {
      amount: 0,
      freeAmount: 0,
      loyaltyPoints: 0,
      status: OperationHistoryStatus.Validated,
      dateTime: new Date(this.clock.now()).toISOString(),
      operationRef: randomBytes(5).toString('hex').toUpperCase(),
      ...booking,
    };
    this.booked.push(booked);
    if (!this.isRecalling) this.tell();
    return booked;
  }

  /** How the customer stands from the start. The past is long: it is made when somebody first asks for it. */
  begin(state: StateChanges, past: Past): void {
    this.lay(state);
    this.past = past;
  }

  /** Objects are merged. A new balance is booked as a correction, so that the history still adds up. */
  change({ balance, freeBalance, loyaltyBalance, ...changes }: CustomerChanges): void {
    const record = this.lay(changes);
    const sums = this.sums;
    const correction = {
      amount: (balance ?? sums.balance) - sums.balance,
      freeAmount: (freeBalance ?? sums.freeBalance) - sums.freeBalance,
      loyaltyPoints: (loyaltyBalance ?? sums.loyaltyBalance) - sums.loyaltyBalance,
    };
    if (Object.values(correction).some(Boolean)) this.book({ type: 'Correction', ...correction });

    const changed = Object.keys(record) as (keyof CustomerRecord)[];
    if (changed.length) this.tell(Object.fromEntries(changed.map((key) => [key, this.record[key]])));
  }

  /** Answers the fields of the record among the changes. */
  private lay({ password, refusal, notificationInformations, ...record }: StateChanges): Partial<CustomerRecord> {
    if (password !== undefined) this.password = password;
    if (refusal !== undefined) this.refusal = refusal;
    if (notificationInformations !== undefined) this.notifications = notificationInformations;
    this.record = merge({ ...this.record }, record, true) as unknown as CustomerRecord;
    return record as Partial<CustomerRecord>;
  }

  private recall(): void {
    const { past } = this;
    if (!past) return;
    this.past = undefined;
    this.isRecalling = true;
    past(this);
    this.isRecalling = false;
  }

  /** The fields are laid over the record that the customer's open pages hold. */
  private tell(changed: Partial<CustomerRecord> = {}): void {
    this.hubs.sendBalance(this.id, { ...this.sums, ...changed });
  }
}
