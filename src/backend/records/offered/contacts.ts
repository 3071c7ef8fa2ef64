import { type UserRecord } from '../../../model/user';
import { documents } from '../../../catalogue';
import { collectionRef, documentRef } from '../../references';
import type { Context } from '../context';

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
  };
}
