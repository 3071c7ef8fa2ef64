import type { Injector } from '@angular/core';
import { onAuthStateChanged, onIdTokenChanged, signInWithCustomToken, signOut } from 'firebase/auth';
import { fileAddress, functionAddress } from '../../../backend/catalogue';
import type { Backend } from '../../../backend/connect';
import { isGuest } from '../../../model/ids';
import { connectPage } from '../../services/backend';
import { CompanyService } from '../../services/company.service';
import { SessionCookie } from './session-cookie';

/** What `AccountService` asks of the backend. Loaded on first use: the front door does without the SDK. */
export class AccountsBackend {
  private readonly cookie = new SessionCookie();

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

  /** Tells when the account changes, also by another tab. */
  watch(changed: (uid: string | undefined) => void): void {
    onAuthStateChanged(this.backend.auth, (user) => changed(user?.uid));
  }

  async signIn(email: string, password: string): Promise<string> {
    const { user } = await this.records.authenticateEmailPassword(email, password);
    await this.cookie.settled();
    return user.uid;
  }

  async register(email: string, password: string): Promise<string> {
    const { user } = await this.records.registerUser(email, password);
    await this.cookie.settled();
    return user.uid;
  }

  /** A session without an account. A guest who comes back on this browser stays the same guest. */
  async guest(): Promise<string> {
    const known = await this.current();
    if (known && isGuest(known)) return known;
    const answer = await fetch(functionAddress(this.backend.config, 'guestSession'), { method: 'POST' });
    if (!answer.ok) throw new Error(`No session for a guest (${answer.status}).`);
    const { token } = (await answer.json()) as { token: string };
    const { user } = await signInWithCustomToken(this.backend.auth, token);
    await this.cookie.settled();
    return user.uid;
  }

  async signOut(): Promise<void> {
    await signOut(this.backend.auth);
    await this.cookie.settled();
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
