/*
 * Hands out codes for a password reset, each tied to an account, its epoch and a deadline one hour
 * ahead. `find` checks neither epoch nor deadline; the account service compares both before it
 * trusts a code.
 */
import { createHash, randomBytes } from 'node:crypto';
import { ifThereIsRoom, type Store } from '../store';

interface ResetCode {
  uid: string;
  epoch: number;
  until: number;
}

const hour = 3_600_000;
const keyOf = (code: string) => createHash('sha256').update(code).digest('base64url');

/** The secrets in the mails that let someone choose a new password. Only their hashes are stored. */
export class ResetCodes {
  private readonly codes;

  constructor(store: Store) {
    this.codes = store.table<ResetCode>('reset-codes');
    // Clears expired codes at the start, from a copy of the range, so that removing does not
    // disturb the reading.
    for (const { key, value } of [...this.codes.getRange()])
      if (value.until < Date.now()) ifThereIsRoom(() => this.codes.removeSync(key));
  }

  make(uid: string, epoch: number): string {
    const code = randomBytes(24).toString('base64url');
    this.codes.putSync(keyOf(code), { uid, epoch, until: Date.now() + hour });
    return code;
  }

  find(code: string): ResetCode | undefined {
    return this.codes.get(keyOf(code));
  }

  use(code: string): void {
    this.codes.removeSync(keyOf(code));
  }
}
