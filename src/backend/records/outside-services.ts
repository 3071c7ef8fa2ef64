import { defer, firstValueFrom, type Observable } from 'rxjs';
import { platform } from '../../model/platform';
import type { ItemBean } from '../../model/item';
import type { UserRecord } from '../../model/user';
import { BY_SCRIPT, documents, functionAddress, type FunctionName, type Question } from '../../catalogue';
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
    getHeyGenVoices: () => ask('getHeyGenVoices', {}),
    getHeyGenAvatars: () => ask('getHeyGenAvatars', {}),
    getHeyGenVideoStatus: (taskId: string) => ask('getHeyGenVideoStatus', { taskId }),

    // Files and media
    addNewFileToDrive: async (user: string, type: string, name: string): Promise<string> =>
      (await firstValueFrom(send('addFilesOnFolder', { user, type, name }))).body ?? '',
    getIconsFromSearch,

    // Task boards
    getTaskBoards: () => ask('getAllBoards', { companyId: platform.company }),
    getTaskLists: (boardId: string) => ask('getAllLists', { companyId: platform.company, boardId }),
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
    async sendAvatarUrl(uid: string, url: string, avatarId: string): Promise<void> {
      const answer = await quietly(send('makeAvatarFromUser', { uid, url, avatarId }));
      const { avatarUrl } = JSON.parse(answer?.body || '{}') as { avatarUrl?: string };
      if (state.instagramUser && avatarUrl) Object.assign(state.instagramUser, { avatarUrl, avatarId });
    },
    /** Puts a thing on an avatar that was made at the outside service, or takes it off. Nobody waits for it. */
    equipReadyPlayer({ avatarId }: Pick<UserRecord, 'avatarId'>, assetId: string, off = false): void {
      if (avatarId) send('equipAvatar', { avatarId, assetId, off }).subscribe({ error: () => undefined });
    },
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
    const answer = await fetch(address, { headers: { ...BY_SCRIPT, 'Content-Type': 'application/json' } });
    if (!answer.ok) throw new Error(`The file could not be fetched (${answer.status}).`);
    return { status: answer.status, body: await answer.blob() };
  });
}
