import { getMetadata, ref } from 'firebase/storage';
import { addDoc, getDocs, query, setDoc, where, writeBatch } from 'firebase/firestore';
import { defer, firstValueFrom, type Observable } from 'rxjs';
import { DEFAULT_WORLD, platform } from '../../model/platform';
import type { ItemBean } from '../../model/item';
import type { UserRecord } from '../../model/user';
import { documents, functionAddress, type FunctionName, type Question } from '../../catalogue';
import { collectionRef, documentRef } from '../references';
import { currentCompany, currentRoom, type Context, type JsonAnswer } from './context';

/** An answer that is a file, such as a spoken text. */
export interface FileAnswer {
  status: number;
  body: Blob;
}

type Search = Pick<Question<'getAdminAssets'>, 'voice' | 'avatar' | 'page'>;

/** Services outside the platform. All of them are reached through the backend's functions. */
export function serviceOperations(context: Context) {
  const { backend, state, requests, items } = context;
  const ask = <F extends FunctionName>(name: F, parameters: Question<F>) =>
    requests.get(functionAddress(backend.config, name, parameters));
  const send = <F extends FunctionName>(name: F, body: Question<F>) =>
    requests.post(functionAddress(backend.config, name), body);

  return {
    updateGCMToken: (token: string) =>
      send('updateGCMToken', { token, ...(state.instagramUser && { user: state.instagramUser }) }),

    // Shop, voices and talking videos
    getShopifyCollections: () => ask('getCollectionsFromShopify', {}),
    getShopifyItens: (collection: string) => ask('getProductsFromShopify', { collection_id: collection }),
    getVoices: () => ask('getElevenLabsVoices', {}),
    getHeyGenVoices: () => ask('getHeyGenVoices', {}),
    getHeyGenAvatars: () => ask('getHeyGenAvatars', {}),
    getHeyGenVideoStatus: (taskId: string) => ask('getHeyGenVideoStatus', { taskId }),

    // Files and media
    addNewFileToDrive: async (user: string, type: string, name: string): Promise<string> =>
      (await firstValueFrom(send('addFilesOnFolder', { user, type, name }))).body ?? '',
    /** Copies a file from outside into the room's icons. */
    downloadBlob: (externalLink: string, subpath: string) =>
      send('downloadAndStore', {
        externalLink,
        path: `events/${DEFAULT_WORLD}/rooms/${currentRoom(context)}/media/icons/${subpath}`,
      }),
    getIconsFromSearch,
    /** Looks a stored file up, without telling what was found. */
    getItensOnFolder: async (path: string): Promise<void> => {
      await getMetadata(ref(backend.files, path));
    },

    // Task boards
    getTaskBoards: () => ask('getAllBoards', { companyId: platform.company }),
    getTaskLists: (boardId: string) => ask('getAllLists', { companyId: platform.company, boardId }),
    fetchTrelloCards: (listId: string) => ask('getListCards', { companyId: currentCompany(context), listId }),
    fetchTrelloListMembers: (boardId: string) =>
      ask('getMembersOfBoard', { companyId: currentCompany(context), boardId }),
    /** Moves the card that an item stands for, and then the item into or out of the room; nothing if that fails. */
    async moveTrelloCardToList(
      item: ItemBean,
      list: string,
      _collection: string,
      action: string,
    ): Promise<void> {
      const room = currentRoom(context);
      const cards = {
        companyId: currentCompany(context),
        toListId: list,
        cardsToMove: [item.objectId],
        room,
      };
      const place = documents.roomItems(room);
      if (!(await quietly(send('moveCardsToList', cards)))) return;
      if (action === 'add') await items.add(place, item);
      if (action === 'remove') await items.remove(place, item);
    },

    // Tickets, mailing lists, other accounts
    checkinSymplaUser: (ticketId: string) =>
      ask('makeSymplaCheckin', {
        eventId: state.room?.symplaEvent ?? '',
        ticketId,
        room: currentRoom(context),
        vantoraEvent: String(state.event?.id ?? ''),
        key: state.room?.key,
      }),
    async sendAvatarUrl(uid: string, url: string, avatarId: string): Promise<void> {
      const answer = await quietly(send('makeAvatarFromUser', { uid, url, avatarId }));
      const { avatarUrl } = JSON.parse(answer?.body || '{}') as { avatarUrl?: string };
      if (state.instagramUser && avatarUrl) Object.assign(state.instagramUser, { avatarUrl, avatarId });
    },
    /** Puts a thing on an avatar that was made at the outside service, or takes it off. Nobody waits for it. */
    equipReadyPlayer({ avatarId }: Pick<UserRecord, 'avatarId'>, assetId: string, off = false): void {
      if (avatarId) send('equipAvatar', { avatarId, assetId, off }).subscribe({ error: () => undefined });
    },
    authenticateFb(muser: UserRecord) {
      if (!muser.id) return undefined;
      muser.full_name ||= 'Favor cadastrar seu nome';
      muser.email ||= `${muser.id}@${PLACEHOLDER_DOMAIN}`;
      return getDocs(query(collectionRef(backend, documents.users()), where('fbId', '==', muser.id)));
    },
    /** Puts everyone with an address on the mailing list, as never written to. */
    async selectForMailSend(): Promise<void> {
      const users = await getDocs(collectionRef(backend, documents.users()));
      const batch = writeBatch(backend.documents);
      const reached = users.docs.map((user) => user.data()).filter(({ email }) => email);
      for (const { email = '', full_name = '', sex = 'M' } of reached) {
        const entry = { email, lastSend: 0, name: full_name, sex };
        batch.set(documentRef(backend, documents.mailingList().at(email)), entry);
      }
      await batch.commit();
      console.log(reached.length);
    },
    removeEmail: (email: string) => addDoc(collectionRef(backend, documents.unsubscribed()), { email }),
    saveContact: (message: Record<string, unknown>) =>
      setDoc(documentRef(backend, documents.contactMessages().at(Date.now())), message),
    getContact: () => collectionRef(backend, documents.contactMessages()),
  };

  /** Pictures, models and sounds by search text, or a task's id where the answer takes time. */
  function getIconsFromSearch(term: string, kind: string, file: true, args?: Search): Observable<FileAnswer>;
  function getIconsFromSearch(
    term: string,
    kind: string,
    file?: false,
    args?: Search,
  ): Observable<JsonAnswer>;
  function getIconsFromSearch(
    term: string,
    kind: string,
    file = false,
    { voice, avatar, page }: Search = {},
  ) {
    const address = functionAddress(backend.config, 'getAdminAssets', { term, kind, voice, avatar, page });
    return file ? fileAt(address) : requests.get(address);
  }
}

/** The answer; none where the service fails, which then changes nothing. */
function quietly(request: Observable<JsonAnswer>): Promise<JsonAnswer | undefined> {
  return firstValueFrom(request).catch((error: unknown) => void console.warn(error));
}

function fileAt(address: string): Observable<FileAnswer> {
  return defer(async () => {
    const answer = await fetch(address, { headers: { 'Content-Type': 'application/json' } });
    if (!answer.ok) throw new Error(`The file could not be fetched (${answer.status}).`);
    return { status: answer.status, body: await answer.blob() };
  });
}

/** For users of social networks that tell no address. */
const PLACEHOLDER_DOMAIN = 'users.invalid';
