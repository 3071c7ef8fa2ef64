import { writeBatch } from 'firebase/firestore';
import type { UserRecord } from '../../model/user';
import type { Follow } from '../../model/membership';
import { documents } from '../../catalogue';
import { documentRef } from '../references';
import type { Context } from './context';

/** Follows. */
export function contactOperations({ backend }: Context) {
  return {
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
