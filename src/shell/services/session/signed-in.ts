import { Accounts } from '../../../backend/accounts';
import { connectedBackend } from '../backend';

/** The id of whoever is signed in on this browser, guests too, once that has been found out. */
export const signedIn = (): Promise<string | undefined> => new Accounts(connectedBackend()).current();
