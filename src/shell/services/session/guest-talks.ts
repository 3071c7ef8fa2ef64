import { chatLink } from '../../../model/chat';
import type { Contact } from '../app-data.service';
import { Kept } from '../kept';

/** More than anybody has talked to before making an account. */
const MOST = 100;

const peopleOf = (uid: string) => new Kept<Contact[]>('people', uid, []);
const readBy = (uid: string) => new Kept<Record<string, number>>('read', uid, {});

/** With whom a guest has talked, as this device knows it. */
export function guestTalks(guest: string) {
  const people = peopleOf(guest).get().slice(-MOST);
  return {
    people,
    /** The account goes on with them, and what the guest has read is no news to it. */
    goTo(uid: string): void {
      const [known, own, seen] = [peopleOf(uid), readBy(uid), readBy(guest).get()];
      const others = people.filter(
        (one) => one.uid !== uid && !known.get().some((person) => person.uid === one.uid),
      );
      if (!others.length) return;
      known.set([...known.get(), ...others]);
      const read = others.map(({ uid: other }) => [chatLink(uid, other), seen[chatLink(guest, other)] ?? 0]);
      own.set({ ...(Object.fromEntries(read) as Record<string, number>), ...own.get() });
    },
  };
}
