/*
 * Signs people in to the client SDK so that a project can be tried as each of them. The first
 * request for a uid creates and signs in an app, and later ones share it, whether they want a
 * token or the stores.
 */
import type { Auth } from 'firebase-admin/auth';
import { initializeApp, type FirebaseApp, type FirebaseOptions } from 'firebase/app';
import { connectAuthEmulator, getAuth, signInWithCustomToken } from 'firebase/auth';
import { getDatabase } from 'firebase/database';
import { connectStorageEmulator, getStorage } from 'firebase/storage';

/** People who are made to try a project with, each with the SDK as their page would have it. '' is nobody signed in. */
export class People {
  /**
   * Promises are kept rather than finished apps, so two calls at the same time wait for one
   * sign-in.
   */
  private readonly apps = new Map<string, Promise<FirebaseApp>>();

  constructor(
    private readonly accounts: Auth,
    private readonly settings: FirebaseOptions,
  ) {}

  async tokenOf(uid: string): Promise<string> {
    // Needs the uid of a person: for '' there is no `currentUser`.
    return getAuth(await this.appOf(uid)).currentUser!.getIdToken();
  }

  readonly pageOf = async (uid: string) => {
    const app = await this.appOf(uid);
    return { realtime: getDatabase(app), files: getStorage(app) };
  };

  private appOf(uid: string): Promise<FirebaseApp> {
    if (!this.apps.has(uid)) this.apps.set(uid, this.signIn(uid));
    return this.apps.get(uid)!;
  }

  private async signIn(uid: string): Promise<FirebaseApp> {
    const { projectId, apiKey, databaseURL, storageBucket } = this.settings;
    // The SDK tells apps apart by name, so each uid needs its own to be signed in beside the
    // others.
    const app = initializeApp({ projectId, apiKey, databaseURL, storageBucket }, `trying as ${uid}`);
    // The realtime store's emulator the SDK finds by itself.
    const { FIREBASE_AUTH_EMULATOR_HOST: accounts, FIREBASE_STORAGE_EMULATOR_HOST: files } = process.env;
    if (accounts) connectAuthEmulator(getAuth(app), `http://${accounts}`, { disableWarnings: true });
    if (files) connectStorageEmulator(getStorage(app), files.split(':')[0]!, Number(files.split(':')[1]));
    if (uid) await signInWithCustomToken(getAuth(app), await this.accounts.createCustomToken(uid));
    return app;
  }
}
