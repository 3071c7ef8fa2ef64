import { documents as catalogue, type DocumentPath } from '../../src/catalogue';
import { blockedAreas, paintedCollisions, type RoomObject } from '../../src/game/ground';
import type { TileArea } from '../../src/game/records';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { editsRoom, type Grounds } from '../../src/model/rights';
import type { RoomRecord } from '../../src/model/room';
import type { Platform, Settings } from '../contracts';

/** What the game server takes from the store about a room, and from nowhere else. */
export interface StoredRoom {
  record: RoomRecord;
  objects: RoomObject[];
  /** Who may change things here for everybody. */
  mayEdit(uid: string): boolean;
  /** Everything that blocks the way. */
  blocked: TileArea[];
  /** The part of it that the room's tile map has painted, and that file's address. */
  painted: { address: string; areas: TileArea[] };
}

const ROOM_ID = /^[\w-]{1,80}$/;
/** Rooms made on the spot have no document. */
const AD_HOC = 'noroom';
const LARGEST_TILE_MAP = 8 * 1024 * 1024;

/** Nothing when there is no such room. What was read `before` spares fetching the same tile map again. */
export async function readRoom(
  { documents, settings }: Platform,
  id: string,
  before?: StoredRoom,
): Promise<StoredRoom | undefined> {
  if (!ROOM_ID.test(id)) return undefined;
  const [fields, items] = await Promise.all([
    documents.get(`rooms/${id}`),
    documents.list(`roomObjects/${id}/itens`),
  ]);
  if (!fields && !id.startsWith(AD_HOC)) return undefined;
  const record = { ...fields, id } as RoomRecord;
  const decorations = Array.isArray(record.roomObjects) ? record.roomObjects : [];
  const objects = [...decorations, ...[...items.values()].map((item) => item as RoomObject)];
  const address = record.tileMap || record.collisionMap || '';
  const painted =
    before?.painted.address === address
      ? before.painted
      : { address, areas: await readTileMap(settings, address) };
  const grounds = await groundsOf(record, documents);
  return {
    record,
    objects,
    mayEdit: (uid) => editsRoom({ uid }, grounds),
    blocked: [...blockedAreas(record, objects), ...painted.areas],
    painted,
  };
}

async function groundsOf(record: RoomRecord, documents: Platform['documents']): Promise<Grounds> {
  const event = record.event || DEFAULT_WORLD;
  const read = async <T>({ path }: DocumentPath<T>) => (await documents.get(path)) as T | undefined;
  const [own, home, company, plot] = await Promise.all([
    read(catalogue.events().at(event)),
    read(catalogue.events().at(DEFAULT_WORLD)),
    record.company ? read(catalogue.companies().at(record.company)) : undefined,
    read(catalogue.mapPoints(event).at(record.id)),
  ]);
  return { room: record, event: own, home, company, plot };
}

/** Only files of this platform are read: a room must not make the server call other machines. */
async function readTileMap({ port }: Settings, address: string): Promise<TileArea[]> {
  if (!address) return [];
  const own = `http://127.0.0.1:${port}`;
  try {
    const url = new URL(address, own);
    if (url.origin !== own) throw new Error('it lies on another machine');
    const answer = await fetch(url, { signal: AbortSignal.timeout(5000), redirect: 'error' });
    if (!answer.ok) throw new Error(`the answer was ${answer.status}`);
    if (Number(answer.headers.get('content-length')) > LARGEST_TILE_MAP) throw new Error('it is too large');
    return paintedCollisions(await answer.json());
  } catch (error) {
    console.warn(`The tile map ${address} was left out.`, error);
    return [];
  }
}
