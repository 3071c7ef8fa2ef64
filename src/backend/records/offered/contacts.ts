import { type UserRecord } from '../../../model/user';
import { documents } from '../../../catalogue';
import { call } from '../../call';
import { collectionRef, documentRef } from '../../references';
import { follow } from '../contacts';
import type { Context } from '../context';

type Person = Pick<UserRecord, 'uid'>;

/** Contacts and follows. */
export function contactOperations({ backend }: Context) {
  const contact = (owner: Person, other: Person) =>
    documentRef(backend, documents.contacts(owner.uid).at(other.uid));

  return {
    getContacts: ({ uid }: Person) => collectionRef(backend, documents.contacts(uid)),
    checkContacts: contact,
    /**
     * Makes the signed-in user and somebody else each other's contacts. The server does it, since nobody writes into
     * another's list. `notice` is the other's request, when they have asked for it.
     */
    insertContact: (_user: Person, { uid }: Person, notice?: string): Promise<void> =>
      notice ? call('acceptContact', { uid, notice }) : call('keepContact', { uid }),
    followUser: (user: UserRecord, friend: UserRecord) => follow(backend, user, friend),
    getFollows: ({ uid }: Person) => collectionRef(backend, documents.follows(uid)),
    getFollowing: ({ uid }: Person) => collectionRef(backend, documents.followers(uid)),
  };
}
