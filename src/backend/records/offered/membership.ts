/*
 * Offers the membership of events and the guest lists that promoters keep for them. Joining,
 * entering and storing a member are left to the shared membership functions, which receive the
 * context as their stores. Guest lists are handled here, with one document for each person on a
 * list.
 */
import { getDocs, query, where } from 'firebase/firestore';
import type { EventDocument } from '../../../model/event';
import { type GuestListEntry } from '../../../model/membership';
import { type UserRecord } from '../../../model/user';
import { documents } from '../../../catalogue';
import { collectionRef, documentRef } from '../../references';
import { deleteDocument, setDocument, updateDocument } from '../../step';
import type { Context } from '../context';
import { becomeMember, joinWorld, storeMember, takePart } from '../membership';
import { register } from '../users';

type WithId = Pick<EventDocument, 'id'>;

/** Who takes part in an event, and its guest lists. */
export function membershipOperations(context: Context) {
  const { backend, state } = context;
  const members = ({ id }: WithId) => collectionRef(backend, documents.eventMembers(id!));
  const member = ({ id }: WithId, uid: string) => documentRef(backend, documents.eventMembers(id!).at(uid));
  // Event, promoter, list and uid together make the place, so somebody on two lists has two
  // separate entries.
  const guest = (event: WithId, promoter: string, list: string, uid: string) =>
    documentRef(backend, documents.guestList(event.id!, promoter, list).at(uid));

  return {
    // This writes a fresh member record even where one stands, while `enterEvent` writes only
    // where there is none. `updateUserOnParty` stores the user's profile instead, masked if the
    // event is incognito.
    addToLove: (event: EventDocument, user: UserRecord) => becomeMember(context, event, user),
    enterEvent: (event: EventDocument, user: UserRecord) => takePart(context, event, user),
    updateUserOnParty: (event: EventDocument, user: UserRecord) => storeMember(context, event, user),
    // Without an event nothing happens. With a missing uid, or '1', the signed-in user's event and
    // room are still set in the shared state, but nobody is made a member and the page stays.
    addToEvent: (uid: string | undefined, eventToGo: EventDocument | undefined) =>
      joinWorld({ state, backend: context }, eventToGo, uid),
    registerUser: (email: string, password: string) => register(backend, email, password),
    getLoveList: members,
    /** Null for an event without an id. */
    getLoveReference: (event: WithId) => (event.id ? members(event) : null),
    getPartyMember: (event: WithId, { uid }: Pick<UserRecord, 'uid'>) =>
      event.id ? member(event, uid) : null,
    // The comparison is strict about type: a ticket stored as a number is not found by its text.
    getUsersByTicket: (event: string, ticket: string) =>
      getDocs(query(members({ id: event }), where('externalTicket', '==', ticket))),

    getFBEventList: (event: WithId, promoter: string, list: string) =>
      getDocs(collectionRef(backend, documents.guestList(event.id!, promoter, list))),
    // `state.token` is read at the time of the call and goes into the entry; it is not taken from
    // `myuser`.
    updateUserOnList: (myuser: UserRecord, myevent: WithId, promoter: string, list: string) =>
      setDocument(
        backend,
        guest(myevent, promoter, list, myuser.uid),
        guestEntry(myuser, promoter, list, state.token),
      ),
    async removeToList(myuser: UserRecord, myevent: WithId, promoter: string, list: string): Promise<void> {
      await deleteDocument(backend, guest(myevent, promoter, list, myuser.uid));
    },
    // Sends `friends` alone, so the rest of the guest's entry is not part of the write.
    updateEventFriends: (
      event: string,
      promoter: string,
      listIndex: string,
      user: UserRecord,
      friends: unknown,
    ) => updateDocument(backend, guest({ id: event }, promoter, listIndex, user.uid), { friends }),
  };
}

/**
 * Absent fields become empty strings because Firestore by default refuses undefined values.
 */
function guestEntry(user: UserRecord, promoter: string, list: string, token: string | null): GuestListEntry {
  return {
    uid: user.uid,
    cpf: user.cpf || '',
    email: user.email || '',
    full_name: user.full_name || '',
    list,
    phone: user.phone || '',
    profile_picture: user.profile_picture || '/assets/images/invited.png',
    promoter,
    checkin: 0,
    checkout: 0,
    paid: 0,
    token: token || '',
    fcmToken: user.fcmToken || '',
  };
}
