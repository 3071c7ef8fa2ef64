import type { Project } from '../../server/hosted/project';
import { settingsHere, stop } from '../hosting/command';

/** The id of somebody who has signed up in the project. Ends the command where nobody has. */
export async function signedUp({ auth }: Pick<Project, 'auth'>, email: string): Promise<string> {
  try {
    return (await auth.getUserByEmail(email)).uid;
  } catch (error) {
    const { code, message } = error as { code?: string; message: string };
    if (code !== 'auth/user-not-found') stop(`The project’s accounts can’t be asked: ${message}`);
    const { address } = settingsHere();
    return stop(`Nobody has signed up as ${email}. Do that first${address ? `, at ${address}` : ''}.`);
  }
}
