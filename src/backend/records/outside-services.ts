import type { ItemBean } from '../../model/item';
import type { UserRecord } from '../../model/user';
import { BY_SCRIPT, documents, functionAddress, type Question } from '../../catalogue';
import { call } from '../call';
import { loadConfig } from '../config';
import type { Stores } from '../stores';
import { currentCompany, currentRoom, type SharedState } from './context';

/*
 * What outside services do for people. All of them are reached through the backend's functions.
 */

interface Page {
  state: SharedState;
  backend: Pick<Stores, 'items'>;
}

/** An answer that is a file, such as a spoken text. */
export interface FileAnswer {
  status: number;
  body: Blob;
}

/** Moves the card that an item stands for, and then the item into or out of the room; nothing if that fails. */
export async function moveCard(
  { state, backend: { items } }: Page,
  item: ItemBean,
  list: string,
  action: string,
): Promise<void> {
  const room = currentRoom({ state });
  const company = currentCompany({ state });
  const cards = { companyId: company, toListId: list, cardsToMove: [item.objectId], room };
  const place = documents.roomItems(room);
  const isMoved = await call('moveCardsToList', cards).then(
    () => true,
    (error: unknown) => void console.warn(error),
  );
  if (!isMoved) return;
  if (action === 'add') await items.add(place, item);
  if (action === 'remove') await items.remove(place, item);
}

/** Takes a figure over from where people make theirs. A service that fails changes nothing. */
export async function takeFigure(
  state: Pick<SharedState, 'instagramUser'>,
  figure: Question<'makeAvatarFromUser'>,
): Promise<void> {
  const answer = await call('makeAvatarFromUser', figure).catch((error: unknown) => void console.warn(error));
  if (state.instagramUser && answer?.avatarUrl)
    Object.assign(state.instagramUser, { avatarUrl: answer.avatarUrl, avatarId: figure.avatarId });
}

/** Puts a thing on an avatar that was made at the outside service, or takes it off. Nobody waits for it. */
export function equipFigure({ avatarId }: Pick<UserRecord, 'avatarId'>, assetId: string, off = false): void {
  if (avatarId) call('equipAvatar', { avatarId, assetId, off }).catch(() => undefined);
}

/** Has a text spoken, or whatever else comes as a file by a search. */
export async function fetchAsset(search: Question<'getAdminAssets'>): Promise<FileAnswer> {
  const address = functionAddress(await loadConfig(), 'getAdminAssets', search);
  const answer = await fetch(address, { headers: { ...BY_SCRIPT, 'Content-Type': 'application/json' } });
  if (!answer.ok) throw new Error(`The file could not be fetched (${answer.status}).`);
  return { status: answer.status, body: await answer.blob() };
}
