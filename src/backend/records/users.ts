import { createUserWithEmailAndPassword, type UserCredential } from 'firebase/auth';
import { storedUser, type UserRecord } from '../../model/user';
import { documents, fileAddress } from '../../catalogue';
import type { PlatformConfig } from '../config';
import type { Backend } from '../connect';
import { documentRef } from '../references';
import { setDocument } from '../step';
import type { Stores } from '../stores';

export async function saveUser(record: UserRecord, records: Stores['records']): Promise<void> {
  const isStored = await records.save<UserRecord>(documents.users().at(record.uid), record, storedUser);
  if (!isStored) throw new Error(`The record of ${record.uid} has been removed.`);
}

/** Stores what changed in the record. A live object that older pages keep in it is left out. */
export function saveProfile({ records }: Pick<Stores, 'records'>, profile: UserRecord): Promise<void> {
  if (profile.container) profile.container = null;
  return saveUser(profile, records);
}

/** Makes an account. The address joins the mailing list first, and stays there when the account is refused. */
export function register(connection: Backend, email: string, password: string): Promise<UserCredential> {
  const entry = documentRef(connection, documents.mailingList().at(email));
  setDocument(connection, entry, { email, lastSend: 0, name: '', sex: '' }).catch((error: unknown) =>
    console.warn(error),
  );
  return createUserWithEmailAndPassword(connection.auth, email, password);
}

/** The figures of people who have not made one. */
export const usualFigures = (config: Pick<PlatformConfig, 'storage'>) => ({
  male: { default: fileAddress(config, 'avatars/h0.png') },
  female: { default: fileAddress(config, 'avatars/m0.png') },
});
