import type { Auth, UserImportRecord } from 'firebase-admin/auth';
import { passwordCost } from '../accounts/passwords';
import type { Account } from '../accounts/records';

/** So many the service takes at once. */
const most = 1000;

const asText = (time: number) => new Date(time).toUTCString();

const moved = ({ uid, email, password, name, picture, created, lastLogin }: Account): UserImportRecord => ({
  uid,
  email,
  ...(name && { displayName: name }),
  ...(picture && { photoURL: picture }),
  metadata: { creationTime: asText(created), lastSignInTime: asText(lastLogin) },
  passwordHash: Buffer.from(password.hash),
  passwordSalt: Buffer.from(password.salt),
});

/**
 * Brings accounts of a data folder to the hosted service, and answers who could not come. People keep their passwords:
 * the service knows the way in which ours are hashed.
 */
export async function moveAccounts(auth: Auth, accounts: readonly Account[]): Promise<string[]> {
  const { N: memoryCost, r: blockSize, p: parallelization } = passwordCost;
  const hash = { algorithm: 'STANDARD_SCRYPT' as const, memoryCost, blockSize, parallelization };
  const left: string[] = [];
  for (let at = 0; at < accounts.length; at += most) {
    const some = accounts.slice(at, at + most).map(moved);
    const { errors } = await auth.importUsers(some, { hash: { ...hash, derivedKeyLength: 32 } });
    left.push(...errors.map(({ index, error }) => `${some[index]!.email}: ${error.message}`));
  }
  return left;
}
