import { sendPasswordResetEmail, signInWithEmailAndPassword } from 'firebase/auth';
import { isGuest } from '../../model/ids';
import { storedUser, type UserRecord } from '../../model/user';
import { documents, fileAddress } from '../../catalogue';
import { documentRef } from '../references';
import { updateDocument } from '../step';
import type { Context } from './context';

export async function saveUser(record: UserRecord, records: Context['records']): Promise<void> {
  const isStored = await records.save<UserRecord>(documents.users().at(record.uid), record, storedUser);
  if (!isStored) throw new Error(`The record of ${record.uid} has been removed.`);
}

/** Accounts and user records. */
export function userOperations({ backend, records }: Context) {
  const user = (uid: string) => documentRef(backend, documents.users().at(uid));

  return {
    getAuth: () => backend.auth,
    authenticateEmailPassword: (email: string, password: string) =>
      signInWithEmailAndPassword(backend.auth, email, password),
    forgetPassword: (email: string) => sendPasswordResetEmail(backend.auth, email),

    /** Stores what changed in the record. A live object that older pages keep in it is left out. */
    updateProfile(profile: UserRecord): Promise<void> {
      if (profile.container) profile.container = null;
      return saveUser(profile, records);
    },
    /** Guests have no record, so nothing is written for them. */
    updateUserProperty<K extends keyof UserRecord>(
      property: K,
      value: UserRecord[K],
      { uid }: Pick<UserRecord, 'uid'>,
    ): Promise<void> | undefined {
      return isGuest(uid) ? undefined : updateDocument(backend, user(uid), { [property]: value });
    },
    /** The avatars of people who have not made one. */
    getAvatar: () => ({
      male: { default: fileAddress(backend.config, 'avatars/h0.png') },
      female: { default: fileAddress(backend.config, 'avatars/m0.png') },
    }),
  };
}
