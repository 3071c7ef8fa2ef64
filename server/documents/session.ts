import type { OwnAccounts, Caller } from '../contracts';
import { DocumentFault } from './errors';

/** How often a long-lived stream asks whether its token still holds, in milliseconds. */
const recheck = 2000;

/** Who is at the other end of a stream. Tokens run out while streams live on. */
export class Session {
  private caller: Caller | undefined;
  private checked = 0;

  constructor(
    private readonly accounts: OwnAccounts,
    private readonly token: string | undefined,
  ) {}

  /** Whether the token held a moment ago; false when it is time to look again. */
  private get holds(): boolean {
    return !this.token || (this.caller !== undefined && performance.now() - this.checked < recheck);
  }

  /** Throws when the token does not hold (any more): the client then comes back with a new one. */
  who(): Caller | undefined {
    if (!this.token || this.holds) return this.caller;
    this.caller = this.accounts.verify(this.token);
    this.checked = performance.now();
    if (!this.caller) throw new DocumentFault('UNAUTHENTICATED', 'The session has expired.');
    return this.caller;
  }
}
