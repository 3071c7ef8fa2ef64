import {
  createUserWithEmailAndPassword,
  onAuthStateChanged,
  onIdTokenChanged,
  sendPasswordResetEmail,
  signInWithCustomToken,
  signInWithEmailAndPassword,
  signOut,
  type User,
  type UserCredential,
} from 'firebase/auth';
import { isGuest } from '../model/ids';
import type { Backend } from './connect';

export type { User, UserCredential };

/** The session of this browser: who is signed in, signing in and out. Records of users are elsewhere. */
export class Accounts {
  constructor(private readonly backend: Pick<Backend, 'auth'>) {}

  /** The signed-in account's id, once the SDK has found out who that is. */
  async current(): Promise<string | undefined> {
    await this.backend.auth.authStateReady();
    return this.backend.auth.currentUser?.uid;
  }

  /** By which the account is signed in. */
  async address(): Promise<string | undefined> {
    await this.backend.auth.authStateReady();
    return this.backend.auth.currentUser?.email ?? undefined;
  }

  /** Proves to the server who is here as a guest; undefined when nobody is. */
  async guestToken(): Promise<string | undefined> {
    const uid = await this.current();
    return uid && isGuest(uid) ? this.backend.auth.currentUser?.getIdToken() : undefined;
  }

  /** Tells who is signed in, now and at every change. */
  watch(told: (user: User | null) => void): () => void {
    return onAuthStateChanged(this.backend.auth, told);
  }

  /** Tells also when the same account gets a new token. */
  watchToken(told: (user: User | null) => void): () => void {
    return onIdTokenChanged(this.backend.auth, told);
  }

  signIn(email: string, password: string): Promise<UserCredential> {
    return signInWithEmailAndPassword(this.backend.auth, email, password);
  }

  signInWithToken(token: string): Promise<UserCredential> {
    return signInWithCustomToken(this.backend.auth, token);
  }

  register(email: string, password: string): Promise<UserCredential> {
    return createUserWithEmailAndPassword(this.backend.auth, email, password);
  }

  /** Sends a mail by which one chooses a new password. */
  resetPassword(email: string): Promise<void> {
    return sendPasswordResetEmail(this.backend.auth, email);
  }

  signOut(): Promise<void> {
    return signOut(this.backend.auth);
  }

  /** The language of the mails that the backend sends. */
  speak(language: string): void {
    this.backend.auth.languageCode = language;
  }
}
