import { randomInt } from 'node:crypto';
import type { Store } from '../store';
import type { PasswordHash } from './passwords';

export interface Account {
  uid: string;
  email: string;
  password: PasswordHash;
  name?: string;
  picture?: string;
  created: number;
  lastLogin: number;
  /** Counts password changes; tokens of an earlier count no longer hold. */
  epoch: number;
}

/** All over the system, an id that reads as a number marks a guest. */
export const readsAsNumber = (uid: string) => uid.trim() === '' || !Number.isNaN(Number(uid));

const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz';
const pick = (from: string) => from[randomInt(from.length)]!;

/** 28 characters; the first is a letter, so that no way of reading numbers finds one. */
export const newUid = () =>
  pick(letters) + Array.from({ length: 27 }, () => pick(`${letters}0123456789`)).join('');

/** However it is typed: some keyboards write an accented letter as two characters. */
export const normalEmail = (email: string) => email.trim().normalize().toLowerCase();

/** The stored accounts, found by id and by e-mail. */
export class AccountRecords {
  private readonly accounts;
  private readonly emails;

  constructor(private readonly store: Store) {
    this.accounts = store.table<Account>('accounts');
    this.emails = store.table<string>('account-emails');
  }

  get(uid: string): Account | undefined {
    return this.accounts.get(uid);
  }

  byEmail(email: string): Account | undefined {
    const uid = this.holderOf(normalEmail(email));
    return uid === undefined ? undefined : this.accounts.get(uid);
  }

  /** In earlier years an accent that was typed as a character of its own was kept so. */
  private holderOf(email: string): string | undefined {
    return this.emails.get(email) ?? this.emails.get(email.normalize('NFD'));
  }

  /** Stores an account; false when another one has its e-mail. */
  save(account: Account): boolean {
    const email = normalEmail(account.email);
    return this.store.atomically(() => {
      const holder = this.holderOf(email);
      if (holder !== undefined && holder !== account.uid) return false;
      const before = this.accounts.get(account.uid);
      if (before && before.email !== email) this.emails.removeSync(before.email);
      this.emails.putSync(email, account.uid);
      this.accounts.putSync(account.uid, { ...account, email });
      return true;
    });
  }

  remove(account: Account): void {
    this.store.atomically(() => {
      this.emails.removeSync(account.email);
      this.accounts.removeSync(account.uid);
    });
  }
}
