import type { Injector } from '@angular/core';
import {
  onAuthStateChanged,
  onIdTokenChanged,
  signInWithCustomToken,
  signOut,
  type UserCredential,
} from 'firebase/auth';
import { fileAddress, functionAddress } from '../../../backend/catalogue';
import type { Backend } from '../../../backend/connect';
import { isGuest } from '../../../model/ids';
import { connectPage } from '../backend';
import { CompanyService } from '../company.service';
import { SessionCookie } from './session-cookie';

/** What `AccountService` asks of the backend. Loaded on first use: the front door does without the SDK. */
export class AccountsBackend {
  private readonly cookie = new SessionCookie();
  /** Set while this page signs somebody in or out. */
  private changing = false;

  constructor(
    private readonly backend: Backend,
    readonly records: CompanyService,
  ) {
    onIdTokenChanged(backend.auth, (user) => this.cookie.follow(user));
  }

  /** The signed-in account's id, once the SDK has found out who that is. */
  async current(): Promise<string | undefined> {
    await this.backend.auth.authStateReady();
    return this.backend.auth.currentUser?.uid;
  }

  /** Tells who is signed in, now and at every change, and whether this page or another tab made it. */
  watch(changed: (uid: string | undefined, here: boolean) => void): void {
    onAuthStateChanged(this.backend.auth, (user) => changed(user?.uid, this.changing));
  }

  signIn(email: string, password: string): Promise<string> {
    return this.enter(() => this.records.authenticateEmailPassword(email, password));
  }

  register(email: string, password: string): Promise<string> {
    return this.enter(() => this.records.registerUser(email, password));
  }

  /** A session without an account. A guest who comes back on this browser stays the same guest. */
  async guest(): Promise<string> {
    const known = await this.current();
    if (known && isGuest(known)) return known;
    const answer = await fetch(functionAddress(this.backend.config, 'guestSession'), { method: 'POST' });
    if (!answer.ok) throw new Error(`No session for a guest (${answer.status}).`);
    const { token } = (await answer.json()) as { token: string };
    return this.enter(() => signInWithCustomToken(this.backend.auth, token));
  }

  /** The mail speaks the language that the page speaks. */
  resetPassword(email: string): Promise<void> {
    this.backend.auth.languageCode = document.documentElement.lang;
    return this.records.forgetPassword(email);
  }

  signOut(): Promise<void> {
    return this.change(() => signOut(this.backend.auth));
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
