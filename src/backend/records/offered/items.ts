import { doc } from 'firebase/firestore';
import { type ItemBean, type ItemDocument } from '../../../model/item';
import { DEFAULT_WORLD } from '../../../model/platform';
import { withoutAbsent } from '../../../model/stored';
import type { UserRecord } from '../../../model/user';
import { documents, realtimePaths } from '../../../catalogue';
import { collectionRef, documentRef } from '../../references';
import { setDocument } from '../../step';
import { setValue } from '../../values';
import { knowBag, loadBag, loadOwnSkills } from '../bag';
import { currentEvent, currentRoom, currentUser, type Context } from '../context';

type AnyItem = ItemBean | ItemDocument;

/** Items in rooms, bags and containers, and the skills that make them. */
export function itemOperations(context: Context) {
  const { backend, state, items } = context;
  const bag = ({ uid }: Pick<UserRecord, 'uid'>) => documents.bag(uid);

  return {
    getUserRoomItemRef: (roomId: string) => collectionRef(backend, documents.roomItems(roomId)),
    getUserContainerRef: () => collectionRef(backend, bag(currentUser(context))),
    getContainer: (id: string) => collectionRef(backend, documents.container(id)),
    /** Loads the user's bag of the current world into the shared state, once unless forced. */
    getUserContainer: (force = false): Promise<void> =>
      (force ? loadBag : knowBag)({ state, backend: context }),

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

    /** The item then belongs to the world the user is in. */
    async addToUserContainer(user: UserRecord, item: AnyItem): Promise<void> {
      const event = String(user.event ?? state.event?.id ?? DEFAULT_WORLD);
      Object.assign(item, { event, location: 'bag', owner: user.uid, room: '' });
      await items.add(bag(user), item);
    },
    /** Takes one unit out of the bag; the caller's item gets the quantity that is left. */
    removeFromUserContainer: (user: UserRecord, item: AnyItem) => takeOne(documents.bag(user.uid), item),
    removeFromContainer: (id: string, item: AnyItem) => takeOne(documents.container(id), item),

    /** Loads the user's skills of the current world into the shared state, and completes the stored record. */
    getUserSkills: (): Promise<void> => loadOwnSkills({ state, backend: context }),
    getUserSkillsRef: ({ uid }: Pick<UserRecord, 'uid'>) => skillsOf(uid),

    getUserPacks: () => collectionRef(backend, documents.mediaPacks()),
    requestImageAproval: () => collectionRef(backend, documents.recipeChangeRequests()),
    async saveNFTMetadata(item: ItemBean): Promise<void> {
      await setValue(backend, realtimePaths.tokenMetadata(item.objectId), withoutAbsent(item.makeNFT()));
    },

    /** Notes an uploaded texture under its category. */
    async updateTextures(category: string, url: string, categories: Record<string, string>): Promise<void> {
      const event = currentEvent(context);
      categories[category] = category;
      await setDocument(backend, doc(collectionRef(backend, documents.textures(event, category))), {
        thumbnail: url,
      });
      await setDocument(backend, documentRef(backend, documents.textureCategories(event)), categories);
    },
  };

  function skillsOf(uid: string) {
    return documentRef(backend, documents.userSkills(currentEvent(context)).at(uid));
  }

  async function takeOne(place: ReturnType<typeof documents.bag>, item: AnyItem): Promise<void> {
    const before = await items.takeOne(place, item);
    if (before) item.quantity = Math.max(0, (Number(before.quantity) || 1) - 1);
  }
}
