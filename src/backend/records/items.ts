import { getDoc } from 'firebase/firestore';
import { itemOf, type ItemBean, type ItemDocument } from '../../model/item';
import { completeSkills } from '../../model/skills';
import type { UserRecord } from '../../model/user';
import { documents } from '../../catalogue';
import { documentRef } from '../references';
import { setDocument, updateDocument } from '../step';
import { currentEvent, currentRoom, currentUser, type Context } from './context';

type AnyItem = ItemBean | ItemDocument;

/** Items in rooms, bags and containers, and the skills that make them. */
export function itemOperations(context: Context) {
  const { backend, state, items } = context;
  const bag = ({ uid }: Pick<UserRecord, 'uid'>) => documents.bag(uid);

  return {
    /** Stores an item of the current room: a new one, or what changed in one that is still there. */
    async updateRoomObject(_object: AnyItem): Promise<void> {
      const place = documents.roomItems(currentRoom(context));
      if (_object.space === undefined || _object.space === '')
        _object.space = state.instagramUser?.space ?? 0;
      const isStored = await items.put(place, _object).catch((error: unknown) => console.error(error));
      if (isStored === false) console.warn(`Somebody has taken ${_object.name ?? 'the item'} away.`);
    },
    async addToContainer(id: string, item: AnyItem): Promise<void> {
      await items.add(documents.container(id), item);
    },

    /** Loads the user's bag of the current world into the shared state, once unless forced. */
    async getUserContainer(force = false): Promise<void> {
      if (state.userEventContainer && !force) return;
      const found = await items
        .list(bag(currentUser(context)), { where: [['event', '==', currentEvent(context)]] })
        .catch(() => undefined);
      if (found) state.userEventContainer = found.map(itemOf);
    },
    /** Loads the user's skills of the current world into the shared state, and completes the stored record. */
    async getUserSkills(): Promise<void> {
      const reference = skillsOf(currentUser(context).uid);
      const definitions = state.event?.skills ?? [];
      const document = await getDoc(reference).catch(() => undefined);
      if (!document || (!document.exists() && definitions.length === 0)) return;
      const before = document.data();
      const skills = completeSkills(before, definitions);
      state.userEventSkills = skills;
      const added = Object.fromEntries(Object.entries(skills).filter(([id]) => !before?.[id]));
      if (!Object.keys(added).length) return;
      await (before ? updateDocument : setDocument)(backend, reference, added);
    },
  };

  function skillsOf(uid: string) {
    return documentRef(backend, documents.userSkills(currentEvent(context)).at(uid));
  }
}
