import { deleteApp, initializeApp, type FirebaseApp, type FirebaseOptions } from 'firebase/app';
import { connectAuthEmulator, getAuth, type Auth } from 'firebase/auth';

const apps: FirebaseApp[] = [];

/** The SDK as a page of its own would have it, with the accounts that answer at the address. */
export function newClient(origin: string, options: FirebaseOptions = {}): { app: FirebaseApp; auth: Auth } {
  const app = initializeApp({ apiKey: 'k', ...options }, `client${apps.length}`);
  apps.push(app);
  const auth = getAuth(app);
  connectAuthEmulator(auth, origin, { disableWarnings: true });
  return { app, auth };
}

export async function closeClients(): Promise<void> {
  await Promise.all(apps.splice(0).map((app) => deleteApp(app)));
}
