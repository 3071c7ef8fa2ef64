/*
 * Writes a follow as two entries in one batch, each with the other person's name and picture as
 * they are at that moment. An entry's id is the other's uid, so following again replaces it
 * instead of adding a second.
 */
import { writeBatch } from 'firebase/firestore';
import type { UserRecord } from '../../model/user';
import type { Follow } from '../../model/membership';
import { documents } from '../../catalogue';
import type { Backend } from '../connect';
import { documentRef } from '../references';

/** Has somebody follow somebody else: both lists know of it, or neither. */
export async function follow(
  connection: Pick<Backend, 'documents'>,
  user: UserRecord,
  friend: UserRecord,
): Promise<void> {
  const batch = writeBatch(connection.documents);
  batch.set(documentRef(connection, documents.follows(user.uid).at(friend.uid)), followOf(friend));
  batch.set(documentRef(connection, documents.followers(friend.uid).at(user.uid)), followOf(user));
  await batch.commit();
}

/**
 * A missing name or picture becomes empty text, as Firestore by default refuses undefined values.
 */
function followOf({ uid, full_name = '', profile_picture = '' }: UserRecord): Follow {
  return { uid, full_name, profile_picture };
}
