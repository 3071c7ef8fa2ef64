/*
 * Passes requests for shops, media, task boards and tickets on to the backend's functions, and
 * keeps the mailing list and contact messages in the database. Two small helpers build the
 * function's address: one puts the parameters into it, the other posts them as a body. Most
 * operations return the request's observable as it is; a few turn it into a promise or leave the
 * work to shared functions.
 */
import { getMetadata, ref } from 'firebase/storage';
import { doc, getDocs, query, where } from 'firebase/firestore';
import { defer, firstValueFrom, type Observable } from 'rxjs';
import type { ItemBean } from '../../../model/item';
import { DEFAULT_WORLD, platform } from '../../../model/platform';
import { timeNow } from '../../../model/time-now';
import type { UserRecord } from '../../../model/user';
import { documents, functionAddress, type FunctionName, type Question } from '../../../catalogue';
import { collectionRef, documentRef } from '../../references';
import { inOneStep, setDocument } from '../../step';
import { currentCompany, currentRoom, type Context, type JsonAnswer } from '../context';
import { equipFigure, fetchAsset, moveCard, takeFigure, type FileAnswer } from '../outside-services';

type Search = Pick<Question<'getAdminAssets'>, 'voice' | 'avatar' | 'page'>;

/** Services outside the platform. All of them are reached through the backend's functions. */
export function serviceOperations(context: Context) {
  const { backend, state, requests } = context;
  // The type parameter ties the name to its question, so parameters that belong to another
  // function do not compile.
  const ask = <F extends FunctionName>(name: F, parameters: Question<F>) =>
    requests.get(functionAddress(backend.config, name, parameters));
  const send = <F extends FunctionName>(name: F, body: Question<F>) =>
    requests.post(functionAddress(backend.config, name), body);

  return {
    getShopifyItens: (collection: string) => ask('getProductsFromShopify', { collection_id: collection }),
    getShopifyCollections: () => ask('getCollectionsFromShopify', {}),
    getHeyGenVoices: () => ask('getHeyGenVoices', {}),
    getHeyGenAvatars: () => ask('getHeyGenAvatars', {}),
    getHeyGenVideoStatus: (taskId: string) => ask('getHeyGenVideoStatus', { taskId }),
    getVoices: () => ask('getElevenLabsVoices', {}),
    getIconsFromSearch,
    // Settles with the first answer, and rejects if the request ends without one. An answer
    // without a body becomes an empty string.
    addNewFileToDrive: async (user: string, type: string, name: string): Promise<string> =>
      (await firstValueFrom(send('addFilesOnFolder', { user, type, name }))).body ?? '',
    /** Copies a file from outside into the room's icons. */
    downloadBlob: (externalLink: string, subpath: string) =>
      send('downloadAndStore', {
        externalLink,
        path: `events/${DEFAULT_WORLD}/rooms/${currentRoom(context)}/media/icons/${subpath}`,
      }),
    /** Looks a stored file up, without telling what was found. */
    getItensOnFolder: async (path: string): Promise<void> => {
      // The metadata is dropped, so the outcome itself is the answer: the promise resolves if the
      // file exists and rejects if Storage does not have it.
      await getMetadata(ref(backend.files, path));
    },
    // Boards and lists are asked for the platform's company, whereas cards and board members are
    // asked for the current company.
    getTaskBoards: () => ask('getAllBoards', { companyId: platform.company }),
    getTaskLists: (boardId: string) => ask('getAllLists', { companyId: platform.company, boardId }),
    // `_collection` is not used; it keeps `action` in its place as the fourth argument.
    moveTrelloCardToList: (item: ItemBean, list: string, _collection: string, action: string) =>
      moveCard({ state, backend: context }, item, list, action),
    fetchTrelloCards: (listId: string) => ask('getListCards', { companyId: currentCompany(context), listId }),
    fetchTrelloListMembers: (boardId: string) =>
      ask('getMembersOfBoard', { companyId: currentCompany(context), boardId }),

    // Figures and devices
    sendAvatarUrl: (uid: string, url: string, avatarId: string) => takeFigure(state, { uid, url, avatarId }),
    equipReadyPlayer: equipFigure,
    // Spreading null adds nothing, so without a signed-in user the body holds the token alone.
    updateGCMToken: (token: string) =>
      send('updateGCMToken', { token, ...(state.instagramUser && { user: state.instagramUser }) }),

    // Tickets, mailing lists, other accounts
    checkinSymplaUser: (ticketId: string) =>
      ask('makeSymplaCheckin', {
        eventId: state.room?.symplaEvent ?? '',
        ticketId,
        room: currentRoom(context),
        vantoraEvent: String(state.event?.id ?? ''),
        key: state.room?.key,
      }),
    authenticateFb(muser: UserRecord) {
      // Gives undefined here, not a promise, so a caller has to check before chaining on the
      // result.
      if (!muser.id) return undefined;
      // Name and address are filled in on the caller's own record, and this happens even if the
      // query then finds nobody.
      muser.full_name ||= 'Favor cadastrar seu nome';
      muser.email ||= `${muser.id}@${PLACEHOLDER_DOMAIN}`;
      return getDocs(query(collectionRef(backend, documents.users()), where('fbId', '==', muser.id)));
    },
    /** Puts everyone with an address on the mailing list, as never written to. */
    async selectForMailSend(): Promise<void> {
      // Loads the whole users collection into memory before the first entry is written.
      const users = await getDocs(collectionRef(backend, documents.users()));
      const reached = users.docs.map((user) => user.data()).filter(({ email }) => email);
      // With 1200 addresses the steps start at 0, 500 and 1000 and write 500, 500 and 200 entries.
      // Each is awaited before the next, so a failure ends the loop while earlier steps stay done.
      for (let from = 0; from < reached.length; from += AT_ONCE) {
        await inOneStep(backend, async (step) => {
          for (const { email = '', full_name = '', sex = 'M' } of reached.slice(from, from + AT_ONCE)) {
            // The address is the document's key: users who share one end up in a single entry, and
            // running this again sets `lastSend` back to 0.
            const entry = { email, lastSend: 0, name: full_name, sex };
            step.set(documentRef(backend, documents.mailingList().at(email)), entry);
          }
        });
      }
      // Counts users with an address, not distinct addresses.
      console.log(reached.length);
    },
    // The document gets a generated id, so the same address sent twice makes two documents.
    removeEmail: (email: string) =>
      setDocument(backend, doc(collectionRef(backend, documents.unsubscribed())), { email }),
    saveContact: (message: Record<string, unknown>) =>
      setDocument(backend, documentRef(backend, documents.contactMessages().at(timeNow())), message),
    getContact: () => collectionRef(backend, documents.contactMessages()),
  };

  /** Pictures, models and sounds by search text, or a task's id where the answer takes time. */
  function getIconsFromSearch(term: string, kind: string, file: true, args?: Search): Observable<FileAnswer>;
  // The overloads tie the answer's type to a literal `file`: true gives a file, false or nothing
  // gives JSON. A variable typed as plain boolean fits neither.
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
    const search = { term, kind, voice, avatar, page };
    // `defer` holds `fetchAsset` back until somebody subscribes and runs it anew for each
    // subscriber. It also makes this branch an observable like the other.
    return file ? defer(() => fetchAsset(search)) : ask('getAdminAssets', search);
  }
}

/** One step takes no more documents. */
const AT_ONCE = 500;

/** For users of social networks that tell no address. */
const PLACEHOLDER_DOMAIN = 'users.invalid';
