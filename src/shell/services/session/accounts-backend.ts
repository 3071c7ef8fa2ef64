import type { Injector } from '@angular/core';
import { Accounts, type UserCredential } from '../../../backend/accounts';
import { call } from '../../../backend/call';
import { documents, fileAddress } from '../../../catalogue';
import type { Backend } from '../../../backend/connect';
import { joinWorld } from '../../../backend/records/membership';
import { register, saveProfile } from '../../../backend/records/users';
import type { Stores } from '../../../backend/stores';
import type { EventDocument } from '../../../model/event';
import { isGuest } from '../../../model/ids';
import type { AppDataService } from '../app-data.service';
import { connectPage } from '../backend';
import { CompanyService } from '../company.service';
import type { UserRecord } from '../../../model/user';
import { renewLine } from '../../../backend/silent-line';
import { SessionCookie } from '../../../backend/session-cookie';
import { expectAgain, newGuestSession } from './expected';
import { guestTalks } from './guest-talks';

/** What `AccountService` asks of the backend. Loaded on first use: the front door does without the SDK. */
export class AccountsBackend {
  private readonly session: Accounts;
  private readonly cookie = new SessionCookie();
  /** Set while this page signs somebody in or out. */
  private changing = false;
  private coming?: Promise<string>;

  constructor(
    private readonly backend: Backend,
    private readonly stores: Stores,
  ) {
    this.session = new Accounts(backend);
    this.session.watchToken((user) => this.cookie.follow(user));
  }

  /** The signed-in account's id, once the SDK has found out who that is. */
  current(): Promise<string | undefined> {
    return this.session.current();
  }

  address(): Promise<string | undefined> {
    return this.session.address();
  }

  /** The account's record. */
  read(uid: string): Promise<UserRecord | undefined> {
    return this.stores.records.read(documents.users().at(uid));
  }

  /** Stores what changed in the account's record, or a new one. */
  save(record: UserRecord): Promise<void> {
    return saveProfile(this.stores, record);
  }

  /** Stores single fields of it. */
  async patch(uid: string, fields: Partial<UserRecord>): Promise<void> {
    await this.stores.records.patch(documents.users().at(uid), fields);
  }

  /** Makes the user a member of the event, which then opens. */
  join(state: Pick<AppDataService, 'instagramUser'>, event: EventDocument): Promise<void> {
    return joinWorld({ state, backend: this.stores }, event, state.instagramUser?.uid);
  }

  /** Tells who is signed in, now and at every change, and whether this page or another tab made it. */
  watch(changed: (uid: string | undefined, here: boolean) => void): void {
    this.session.watch((user) => changed(user?.uid, this.changing));
  }

  /**
   * What the guest of this browser did is the account's, once somebody has signed in and the returned function runs. The
   * guest's figure goes: the page may stay open.
   */
  async fromGuest(): Promise<() => Promise<void>> {
    const guest = await this.session.guestToken().catch(() => undefined);
    const talks = guestTalks((await this.current()) ?? '');
    return async () => {
      if (!guest) return;
      renewLine(this.backend.realtime);
      const uid = await this.current();
      const talkedTo = talks.people.map((person) => person.uid);
      await call('keepGuestQuests', { guest, talkedTo })
        .then(() => uid && talks.goTo(uid))
        .catch(console.warn);
    };
  }

  signIn(email: string, password: string): Promise<string> {
    return this.enter(() => this.session.signIn(email, password));
  }

  register(email: string, password: string): Promise<string> {
    return this.enter(() => register(this.backend, email, password));
  }

  /** A session without an account. A guest who comes back on this browser stays the same guest. */
  async guest(): Promise<string> {
    const known = await this.current();
    const uid = known && isGuest(known) ? known : await this.newGuest();
    expectAgain(uid);
    return uid;
  }

  /** Whoever asks while one is coming gets the same. */
  private newGuest(): Promise<string> {
    const come = async () => {
      const { token } = await newGuestSession();
      return this.enter(() => this.session.signInWithToken(token));
    };
    this.coming ??= come().finally(() => (this.coming = undefined));
    return this.coming;
  }

  /** The mail speaks the language that the page speaks. */
  resetPassword(email: string): Promise<void> {
    this.session.speak(document.documentElement.lang);
    return this.session.resetPassword(email);
  }

  signOut(): Promise<void> {
    return this.change(() => this.session.signOut());
  }

  private async enter(signIn: () => Promise<UserCredential>): Promise<string> {
    const { user } = await this.change(signIn);
    return user.uid;
  }

  private async change<T>(work: () => Promise<T>): Promise<T> {
    this.changing = true;
    try {
      const result = await work();
      await this.cookie.settled();
      return result;
    } finally {
      this.changing = false;
    }
  }

  /** Where a file that came with the platform is downloaded. */
  file(path: string): string {
    return fileAddress(this.backend.config, path);
  }
}

export async function openAccounts(injector: Injector): Promise<AccountsBackend> {
  const backend = await connectPage();
  return new AccountsBackend(backend, injector.get(CompanyService));
}
