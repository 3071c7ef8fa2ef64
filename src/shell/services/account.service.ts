import { inject, Injectable, Injector, InjectionToken } from '@angular/core';
import { deviceStorage, tabStorage } from '../../backend/storage';
import { call } from '../../backend/call';
import { documents, type Question } from '../../catalogue';
import { reload } from '../../backend/server-back';
import { untilReached } from '../../backend/until-reached';
import { isGuest } from '../../model/ids';
import type { EventDocument } from '../../model/event';
import { adopt, originOf, settle } from '../../model/origin';
import type { UserRecord } from '../../model/user';
import { forgetTyped } from '../kit/forms/typed';
import type { AccountsBackend } from './session/accounts-backend';
import { sessionBegins, tellSessionEnded } from './session/ended';
import { storedRecord } from './session/stored-record';
import { LANGUAGE_KEY } from './declared-language';
import { NO_FULL_SCREEN } from './site-language';
import { AppDataService, DEFAULT_PROFILE_PICTURE } from './app-data.service';

/** Milliseconds. */
const NEW_LINE = 10_000;

export const ACCOUNTS_BACKEND = new InjectionToken<() => Promise<AccountsBackend>>(
  'the backend of accounts',
  {
    providedIn: 'root',
    factory: () => {
      const injector = inject(Injector);
      return async () => (await import('./session/accounts-backend')).openAccounts(injector);
    },
  },
);

/**
 * Who uses this browser: signing in, up and out, guests, and the record that pages hand to one another. Nobody else
 * writes `instagramUser`, in the shared state or in local storage.
 */
@Injectable({ providedIn: 'root' })
export class AccountService {
  private readonly appData = inject(AppDataService);
  private readonly open = inject(ACCOUNTS_BACKEND);
  private readonly injector = inject(Injector);
  private opening?: Promise<AccountsBackend>;
  /** Left by another page. Whether it counts is known after `restore`. */
  private left = storedRecord.read();

  /** True when a record was left for this page. Whether it counts is known after `restore`. */
  get mayBeLoggedIn(): boolean {
    return storedRecord.read() !== null;
  }

  /** With an account, and not as a guest. Until that has been found out, whoever left a record here counts. */
  get loggedIn(): boolean {
    const user = this.appData.instagramUser ?? this.left;
    return user !== null && !isGuest(user.uid);
  }

  /** The logged-in user: the stored record, if the signed-in account is the one it belongs to. */
  async restore(): Promise<UserRecord | null> {
    if (this.appData.instagramUser) return this.appData.instagramUser;
    const record = storedRecord.read();
    try {
      if (!record) return null;
      const backend = await this.backend();
      if ((await backend.current()) !== record.uid) {
        void tellSessionEnded(record, this.injector);
        return null;
      }
      this.take(record);
      return record;
    } finally {
      this.left = null;
    }
  }

  /**
   * Reads the logged-in user's record anew. Without an answer the present one stays; whose record has been taken away is
   * logged out, and gets a new one by logging in.
   */
  async refresh(): Promise<UserRecord | null> {
    const { instagramUser } = this.appData;
    if (!instagramUser || isGuest(instagramUser.uid)) return instagramUser;
    try {
      const fresh = await this.read(instagramUser.uid);
      if (fresh) {
        this.remember(fresh);
        return fresh;
      }
    } catch {
      return instagramUser;
    }
    await this.logOut();
    await reload();
    // Nobody does anything more on this page.
    return new Promise(() => {});
  }

  /** Signs in and gives the account's record; undefined when it has none. `faultOf` tells what an error means. */
  async signIn(email: string, password: string): Promise<UserRecord | undefined> {
    const backend = await this.backend();
    const bringAlong = await backend.fromGuest();
    const uid = await backend.signIn(email, password);
    await bringAlong();
    // The documents' line is made anew for whoever has just come, and tells the first who asks that there is none.
    return untilReached(() => this.read(uid), NEW_LINE);
  }

  /** Logs the record's owner in. Who was here as a guest goes on where the guest stood; the stored copy doesn't say so. */
  logIn(record: UserRecord): void {
    // A session may have ended without its user logging out.
    const before = storedRecord.read();
    if (before && !isGuest(before.uid) && before.uid !== record.uid) forgetTyped();
    const { room, position, space } = this.appData.instagramUser ?? {};
    this.remember(record);
    if (room) this.take({ ...record, room, position, space });
  }

  /** Creates an account and its record, and logs it in. */
  async signUp(email: string, password: string, makeRecord: NewRecord): Promise<UserRecord> {
    const backend = await this.backend();
    const bringAlong = await backend.fromGuest();
    await backend.register(email, password);
    const record = await this.begin(makeRecord);
    await bringAlong();
    this.logIn(record);
    return record;
  }

  /**
   * Writes the record of the account that is signed in. Whoever lost the connection while signing up has an account
   * without one: logging in makes up for it.
   */
  async begin(makeRecord: NewRecord): Promise<UserRecord> {
    const backend = await this.backend();
    const record = makeRecord((await backend.current())!, (path) => backend.file(path));
    await backend.save(record);
    return record;
  }

  /** The address by which the user logs in. The one in their record is for others to write to. */
  async loginAddress(): Promise<string | undefined> {
    return (await this.backend()).address();
  }

  /** The id of a session without an account. The world host makes the guest's record. */
  async guest(): Promise<string> {
    return (await this.backend()).guest();
  }

  /** Until somebody is signed in, whoever has no account as a guest: people press before that is so. */
  async arrive(): Promise<void> {
    const backend = await this.backend();
    if (!(await backend.current())) await backend.guest();
  }

  async resetPassword(email: string): Promise<void> {
    await (await this.backend()).resetPassword(email);
  }

  /** Makes the logged-in user a member of the event, which then opens. */
  async join(event: EventDocument): Promise<void> {
    await (await this.backend()).join(this.appData, event);
  }

  /** Makes the record the logged-in user's: here and for the pages to come. */
  remember(record: UserRecord): void {
    storedRecord.write(record);
    sessionBegins();
    this.take(record);
  }

  /** Changes fields of the logged-in user's record, here and at the backend; a guest's only here. */
  async change(fields: Partial<UserRecord>): Promise<void> {
    const { instagramUser } = this.appData;
    if (!instagramUser) return;
    if (isGuest(instagramUser.uid)) {
      Object.assign(instagramUser, fields);
      return;
    }
    const backend = await this.backend();
    for (const property of Object.keys(fields) as (keyof UserRecord)[]) {
      await backend.patch(instagramUser.uid, { [property]: fields[property] });
    }
    this.remember(settle({ ...instagramUser, ...fields }, fields));
  }

  /** The same while the page goes, which has no time for more than a request. */
  async changeOnLeaving(fields: Question<'keepProfile'>): Promise<void> {
    const { instagramUser } = this.appData;
    if (!instagramUser || isGuest(instagramUser.uid)) return;
    const stored = call('keepProfile', fields, { keepalive: true });
    this.remember(settle({ ...instagramUser, ...fields }, fields));
    try {
      await stored;
    } catch (error) {
      // The page is still there, and only a dialog has gone.
      const before = Object.keys(fields).map((name) => [name, instagramUser[name as keyof UserRecord]]);
      this.remember({
        ...this.appData.instagramUser!,
        ...(Object.fromEntries(before) as Partial<UserRecord>),
      });
      throw error;
    }
  }

  /** Ends the session on this browser, in its other tabs too, and forgets all it kept but what the device is set to. */
  async logOut(): Promise<void> {
    const settings = [LANGUAGE_KEY, NO_FULL_SCREEN].map((key) => [key, deviceStorage.getItem(key)] as const);
    deviceStorage.clear();
    for (const [key, value] of settings) if (value) deviceStorage.setItem(key, value);
    this.endHere();
    await (await this.backend()).signOut();
  }

  private async read(uid: string): Promise<UserRecord | undefined> {
    return (await this.backend()).read(uid);
  }

  /** Of a record that another page left it is known what its user may change in it from now on. */
  private take(record: UserRecord): void {
    if (!originOf(record)) adopt(record, documents.users().at(record.uid).path);
    this.appData.instagramUser = record;
    this.appData.profilePicture = record.profile_picture || DEFAULT_PROFILE_PICTURE;
  }

  /** Where the user stood and whether they spoke in this tab is nothing to whoever comes next. */
  private endHere(): void {
    tabStorage.clear();
    this.appData.instagramUser = this.left = null;
    this.appData.profilePicture = DEFAULT_PROFILE_PICTURE;
    this.appData.page = '';
  }

  private backend(): Promise<AccountsBackend> {
    this.opening ??= this.open().then((backend) => {
      this.followOtherTabs(backend);
      return backend;
    });
    this.opening.catch(() => (this.opening = undefined));
    return this.opening;
  }

  /**
   * All tabs of a browser share one account. When another one changes it, this page's user is no longer who is signed
   * in, and it starts anew: at once when that is nobody or a guest, else when the new user's record lies ready.
   */
  private followOtherTabs(backend: AccountsBackend): void {
    let before: string | undefined;
    const startAnew = () => {
      // A guest who has logged in next door goes on where they stood.
      if (this.loggedIn) this.endHere();
      // At once: nobody else is to see any more of them.
      // eslint-disable-next-line no-restricted-properties
      location.reload();
    };
    backend.watch((uid, here) => {
      if (!here && before && uid !== before && (!uid || isGuest(uid))) startAnew();
      before = uid;
    });
    storedRecord.onChange(({ uid }) => {
      const { instagramUser } = this.appData;
      if (instagramUser && instagramUser.uid !== uid) startAnew();
    });
  }
}

/** Makes a new account's record from its id; `file` gives the address of a picture that came with the platform. */
export type NewRecord = (uid: string, file: (path: string) => string) => UserRecord;
