/*
 * Signs people in, finds their records and changes them. The searches share one query helper and
 * resolve to Firestore snapshots, so the caller unpacks the documents and checks for an empty
 * result. Changes go through the shared record functions or, for clearing out visitors, through
 * one joint step.
 */
import { sendPasswordResetEmail, signInWithEmailAndPassword } from 'firebase/auth';
import { getDoc, getDocs, query, where } from 'firebase/firestore';
import { isGuest } from '../../../model/ids';
import type { UserRecord } from '../../../model/user';
import { documents, functionAddress } from '../../../catalogue';
import { collectionRef, documentRef } from '../../references';
import { inOneStep } from '../../step';
import type { Context } from '../context';
import { saveProfile, saveUser, usualFigures } from '../users';

/** Accounts and user records. */
export function userOperations({ backend, records, requests }: Context) {
  const users = () => collectionRef(backend, documents.users());
  const user = (uid: string) => documentRef(backend, documents.users().at(uid));
  const usersWith = (field: keyof UserRecord, operator: '==' | '>=', value: string) =>
    getDocs(query(users(), where(field, operator, value)));

  return {
    getFirebase: () => backend.documents,
    getAuth: () => backend.auth,
    authenticateEmailPassword: (email: string, password: string) =>
      signInWithEmailAndPassword(backend.auth, email, password),
    forgetPassword: (email: string) => sendPasswordResetEmail(backend.auth, email),

    // Resolves to a snapshot even when there is no such user, so check that it exists before using
    // its data.
    getUserByUid: (uid: string) => getDoc(user(uid)),
    // A range with no upper end: 'Ana' also finds 'Bruno' and all later names. The caller has to
    // narrow the result.
    getUsersByName: (name: string) => usersWith('full_name', '>=', name),
    getUsersByLogin: (name: string) => usersWith('username', '>=', name),
    // Matches the exact stored text, capitals included.
    getUsersByEmail: (email: string) => usersWith('email', '==', email),
    getUsersByExternalCode: (code: string) => usersWith('code', '==', code),
    // Gives the matching records, not a yes or no: an empty snapshot means that nobody has this
    // value.
    checkCPF: (cpf: string) => usersWith('cpf', '==', cpf),
    // Compares the `id` field inside the record, which is not the uid that names the document.
    authenticateInstagram: (id: string) => usersWith('id', '==', id),
    updateFirebaseUserProfile: (record: UserRecord) => saveUser(record, records),

    updateProfile: (profile: UserRecord) => saveProfile({ records }, profile),
    /** Guests have no record, so nothing is written for them. */
    updateUserProperty: <K extends keyof UserRecord>(
      property: K,
      value: UserRecord[K],
      { uid }: Pick<UserRecord, 'uid'>,
    ): Promise<void> | undefined =>
      isGuest(uid) ? undefined : records.patch(documents.users().at(uid), { [property]: value }),
    getAvatar: () => usualFigures(backend.config),

    /** Adds the whole-number part to the stored points, whoever else adds at the same time. */
    async addVippoints(points: number | string, { uid }: Pick<UserRecord, 'uid'>): Promise<void> {
      // Cuts towards zero: '12.9' gives 12 and -3.7 gives -3. Text that is no number becomes 0, so
      // the stored points can't turn into NaN.
      const whole = Math.trunc(Number(points)) || 0;
      // Works from the record it is handed, not from a copy the page holds. Missing points count
      // as 0, and a missing record stays missing.
      const added = (record?: UserRecord) =>
        record && { ...record, vippoints: (record.vippoints ?? 0) + whole };
      // A failure is swallowed, so the caller can't tell from the promise whether the points were
      // added.
      await records.edit(documents.users().at(uid), added).catch(() => undefined);
    },

    /** Deletes the records that logged-out visitors left behind. */
    async removeUnlogged(): Promise<void> {
      // The stored name is the only mark of such a visitor, so this text must match exactly what
      // was saved.
      const left = await usersWith('full_name', '==', 'Usuário deslogado');
      // The search is over before the step begins: records that arrive in between stay until the
      // next call.
      await inOneStep(backend, async (step) => left.docs.forEach(({ ref }) => step.delete(ref)));
    },

    getCard: (uid: string) => documentRef(backend, documents.cards().at(uid)),
    callAvatarImage: (uid: string) =>
      requests.get(functionAddress(backend.config, 'uploadAvatarReload', { uid })),
  };
}
