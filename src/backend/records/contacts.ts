import { getDoc, writeBatch } from 'firebase/firestore';
import { publicProfile, type UserRecord } from '../../model/user';
import type { Follow } from '../../model/membership';
import { documents } from '../../catalogue';
import { collectionRef, documentRef } from '../references';
import type { Context } from './context';

type Person = Pick<UserRecord, 'uid'>;

/** Contacts and follows. */
export function contactOperations({ backend }: Context) {
  const contact = (owner: Person, other: Person) =>
    documentRef(backend, documents.contacts(owner.uid).at(other.uid));

  return {
    getContacts: ({ uid }: Person) => collectionRef(backend, documents.contacts(uid)),
    checkContacts: contact,
    getFollows: ({ uid }: Person) => collectionRef(backend, documents.follows(uid)),
    getFollowing: ({ uid }: Person) => collectionRef(backend, documents.followers(uid)),

    /** Puts each into the other's contacts. Nothing happens when the contact has no record. */
    async insertContact(user: UserRecord, friend: Person): Promise<void> {
      const stored = await getDoc(documentRef(backend, documents.users().at(friend.uid))).catch(
        () => undefined,
      );
      const found = stored?.data();
      if (!found) return;
      const batch = writeBatch(backend.documents);
      batch.set(contact(user, friend), {
        ...publicProfile(found),
        full_name: (found.full_name ?? '').toLocaleUpperCase(),
      });
      batch.set(contact(friend, user), { popularity: 0, popularityLevel: 1, ...publicProfile(user) });
      await batch.commit();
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
