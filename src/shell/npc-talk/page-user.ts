import type { Stores } from '../../backend/stores';
import { documents } from '../../catalogue';
import type { UserRecord } from '../../model/user';
import { signedIn } from '../services/session/signed-in';

/**
 * Pages that stand inside others serve whoever is signed in on this browser, and nobody else whom their address may
 * name. Guests have no record.
 */
export async function userOf(
  uid: string,
  { records }: Pick<Stores, 'records'>,
): Promise<UserRecord | undefined> {
  if (!uid || (await signedIn()) !== uid) return undefined;
  return (await records.read(documents.users().at(uid))) ?? { uid };
}
