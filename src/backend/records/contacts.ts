import { writeBatch } from 'firebase/firestore';
import type { UserRecord } from '../../model/user';
import type { Follow } from '../../model/membership';
import { documents } from '../../catalogue';
import { call } from '../call';
import { documentRef } from '../references';
import type { Context } from './context';

type Person = Pick<UserRecord, 'uid'>;

/** Contacts and follows. */
export function contactOperations({ backend }: Context) {
  return {
    /**
     * Makes the signed-in user and somebody else each other's contacts. The server does it, since nobody writes into
     * another's list. `notice` is the other's request, when they have asked for it.
     */
    insertContact: (_user: Person, { uid }: Person, notice?: string): Promise<void> =>
      notice ? call('acceptContact', { uid, notice }) : call('keepContact', { uid }),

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
