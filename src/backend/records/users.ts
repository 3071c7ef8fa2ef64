import { sendPasswordResetEmail, signInWithEmailAndPassword } from 'firebase/auth';
import { getDoc, getDocs, query, where } from 'firebase/firestore';
import { isGuest } from '../../model/ids';
import { storedUser, type UserRecord } from '../../model/user';
import { documents, fileAddress, functionAddress } from '../../catalogue';
import { collectionRef, documentRef } from '../references';
import { inOneStep, updateDocument } from '../step';
import type { Context } from './context';

/** Accounts and user records. */
export function userOperations({ backend, records, requests }: Context) {
  const users = () => collectionRef(backend, documents.users());
  const user = (uid: string) => documentRef(backend, documents.users().at(uid));
  const usersWith = (field: keyof UserRecord, operator: '==' | '>=', value: string) =>
    getDocs(query(users(), where(field, operator, value)));

  const save = async (record: UserRecord) => {
    const isStored = await records.save<UserRecord>(documents.users().at(record.uid), record, storedUser);
    if (!isStored) throw new Error(`The record of ${record.uid} has been removed.`);
  };

  return {
    getAuth: () => backend.auth,
    getFirebase: () => backend.documents,
    authenticateEmailPassword: (email: string, password: string) =>
      signInWithEmailAndPassword(backend.auth, email, password),
    forgetPassword: (email: string) => sendPasswordResetEmail(backend.auth, email),

    getUserByUid: (uid: string) => getDoc(user(uid)),
    getUsersByName: (name: string) => usersWith('full_name', '>=', name),
    getUsersByLogin: (name: string) => usersWith('username', '>=', name),
    getUsersByEmail: (email: string) => usersWith('email', '==', email),
    getUsersByExternalCode: (code: string) => usersWith('code', '==', code),
    checkCPF: (cpf: string) => usersWith('cpf', '==', cpf),
    authenticateInstagram: (id: string) => usersWith('id', '==', id),

    /** Stores what changed in the record. A live object that older pages keep in it is left out. */
    updateProfile(profile: UserRecord): Promise<void> {
      if (profile.container) profile.container = null;
      return save(profile);
    },
    updateFirebaseUserProfile: save,
    /** Guests have no record, so nothing is written for them. */
    updateUserProperty<K extends keyof UserRecord>(
      property: K,
      value: UserRecord[K],
      { uid }: Pick<UserRecord, 'uid'>,
    ): Promise<void> | undefined {
      return isGuest(uid) ? undefined : updateDocument(backend, user(uid), { [property]: value });
    },

    /** Adds the whole-number part to the stored points, whoever else adds at the same time. */
    async addVippoints(points: number | string, { uid }: Pick<UserRecord, 'uid'>): Promise<void> {
      const whole = Math.trunc(Number(points)) || 0;
      const added = (record?: UserRecord) =>
        record && { ...record, vippoints: (record.vippoints ?? 0) + whole };
      await records.edit(documents.users().at(uid), added).catch(() => undefined);
    },

    /** Deletes the records that logged-out visitors left behind. */
    async removeUnlogged(): Promise<void> {
      const left = await usersWith('full_name', '==', 'Usuário deslogado');
      await inOneStep(backend, async (step) => left.docs.forEach(({ ref }) => step.delete(ref)));
    },

    getCard: (uid: string) => documentRef(backend, documents.cards().at(uid)),
    /** The avatars of people who have not made one. */
    getAvatar: () => ({
      male: { default: fileAddress(backend.config, 'avatars/h0.png') },
      female: { default: fileAddress(backend.config, 'avatars/m0.png') },
    }),
    callAvatarImage: (uid: string) =>
      requests.get(functionAddress(backend.config, 'uploadAvatarReload', { uid })),
  };
}
