import type { PresentUser } from '../../../bridge/to-world';
import { documents } from '../../../catalogue';
import type { Participants } from '../../../model/membership';
import { placesIn } from '../../../model/room';
import { shownName } from '../../../model/user';
import type { Host } from '../core/host';
import { isAdHoc } from '../../../model/ad-hoc-room';
import { whileInside } from '../core/visit';

/** People come in groups: the list is written once for all of them. */
const PAUSE = 1000;

/** Everybody in a room can talk with everybody else there: who is present takes part. */
export function participantsOf(people: readonly Pick<PresentUser, 'uid' | 'full_name'>[]): Participants {
  return Object.fromEntries(
    people.map((person) => {
      const { uid } = person;
      return [uid, { id: uid, name: `${shownName(person)}@${uid}`, uid }];
    }),
  );
}

/** One of those present keeps the list for all: the last by id. */
export const keepsList = (uid: string, participants: Participants): boolean =>
  Object.keys(participants).every((id) => id <= uid);

/** A name as the list holds it, without the id behind it. Names may hold an "@" of their own. */
export const nameIn = (name: string): string => name.replace(/@[^@]*$/, '');

/** Who of those present takes part behind a locked door: whoever has come in puts themselves on the list. */
export const stillInside = (
  present: Participants,
  listed: Participants = {},
  self: { uid: string; isIn: boolean },
): Participants =>
  Object.fromEntries(
    Object.entries(present).filter(([uid]) => (uid === self.uid ? self.isIn : Object.hasOwn(listed, uid))),
  );

/** Every room tells who talks in it: at its door, and to whoever looks after it. */
whileInside((visit, host) => {
  const { uid, room } = visit;
  if (isAdHoc(room.id) || placesIn(room) === 0) return;
  const place = documents.conference(room.id);
  const write = () => keep(uid, place, host).catch((error: unknown) => console.warn(error));
  let waiting: ReturnType<typeof setTimeout> | undefined;
  const writeSoon = () => {
    clearTimeout(waiting);
    waiting = setTimeout(write, PAUSE);
  };
  const ends = [host.view.onPeople(writeSoon), host.talk.onAdmitted(writeSoon)];
  return () => {
    for (const end of ends) end();
    clearTimeout(waiting);
    const { userLookup } = host.state;
    const others = host.view
      .people()
      .some((person) => person.uid !== uid && (!visit.room.locked || Object.hasOwn(userLookup, person.uid)));
    if (!others) host.backend.records.remove(place).catch((error: unknown) => console.warn(error));
  };
});

async function keep(
  uid: string,
  place: ReturnType<typeof documents.conference>,
  { backend: { records }, state, talk, view }: Host,
) {
  const present = participantsOf([
    ...view.people().filter((person) => person.uid !== uid),
    state.instagramUser!,
  ]);
  const tell = (participants: Participants) => (state.userLookup = participants as typeof state.userLookup);
  if (!state.room?.locked) {
    tell(present);
    if (keepsList(uid, present)) await records.put(place, present);
    return;
  }
  const self = { uid, isIn: talk.admitted() };
  const listed = await records.read(place);
  const participants = stillInside(present, listed, self);
  tell(participants);
  const isNews = self.isIn !== Object.hasOwn(listed ?? {}, uid);
  if (isNews || (self.isIn && keepsList(uid, participants)))
    await records.edit(place, (now) => stillInside(present, now, self));
}

/** Whoever was let into a locked room is heard there. */
whileInside((_visit, { open, talk, view }) => {
  talk.begin(view.menu());
  const end = open.register('jitsiReload', () => {
    talk.admit();
    talk.speakHere();
  });
  return () => {
    end();
    talk.leaveRoom();
  };
});
