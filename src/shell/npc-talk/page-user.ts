import { documents } from '../../catalogue';
import type { UserRecord } from '../../model/user';
import type { CompanyService } from '../services/company.service';

/**
 * Pages that stand inside others serve whoever is signed in on this browser, and nobody else whom their address may
 * name. Guests have no record.
 */
export async function userOf(
  uid: string,
  { getAuth, records }: Pick<CompanyService, 'getAuth' | 'records'>,
): Promise<UserRecord | undefined> {
  const auth = getAuth();
  await auth.authStateReady();
  if (!uid || auth.currentUser?.uid !== uid) return undefined;
  return (await records.read(documents.users().at(uid))) ?? { uid };
}
