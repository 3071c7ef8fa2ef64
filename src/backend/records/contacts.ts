import { getDoc, setDoc, writeBatch } from 'firebase/firestore';
import { publicProfile, type UserRecord } from '../../model/user';
import type { Follow } from '../../model/membership';
import { documents } from '../../catalogue';
import { call } from '../call';
import { documentRef } from '../references';
import type { Context } from './context';

type Person = Pick<UserRecord, 'uid'>;

/** Contacts and follows. */
export function contactOperations({ backend }: Context) {
  const contact = (owner: Person, other: Person) =>
    documentRef(backend, documents.contacts(owner.uid).at(other.uid));

  return {
    /**
     * Puts somebody into the user's contacts; nothing happens when they have no record. Whoever has asked for it (`notice`
     * is their request) gets the user into theirs, too.
     */
    async insertContact(user: Person, { uid }: Person, notice?: string): Promise<void> {
      if (notice) return call('acceptContact', { uid, notice });
      const stored = await getDoc(documentRef(backend, documents.users().at(uid))).catch(() => undefined);
      const found = stored?.data();
      if (!found) return;
      const full_name = (found.full_name ?? '').toLocaleUpperCase();
      await setDoc(contact(user, { uid }), { ...publicProfile(found), full_name });
    },

    async followUser(user: UserRecord, friend: UserRecord): Promise<void> {
      const batch = writeBatch(backend.documents);
      batch.set(documentRef(backend, documents.follows(user.uid).at(friend.uid)), followOf(friend));
      batch.set(documentRef(backend, documents.followers(friend.uid).at(user.uid)), followOf(user));
      await batch.commit();
    },
  };
}

function followOf({ uid, full_name = '', profile_picture = '' }: UserRecord): Follow {
  return { uid, full_name, profile_picture };
}
