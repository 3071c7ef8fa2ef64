import { functionAddress } from '../catalogue';
import { leanForm, pictureIn, viewOf, type RoomRecord } from '../model/room';
import { findSpace } from '../model/same-space';
import { loadConfig, type PlatformConfig } from './config';

export const roomAddress = (config: Pick<PlatformConfig, 'functions'>, id: string): string =>
  functionAddress(config, 'getObjectById', { collection: 'rooms', id });

/** What one sees of a room first, where the platform knows it: a picture or a model. */
export function entranceOf(room: RoomRecord): string | undefined {
  if (viewOf(room) === 'photo') return pictureIn(room, room.defaultSpace)?.picture.psma;
  if (viewOf(room) === 'flat') return leanForm(room.background2d?.[0]?.bg);
  const model = findSpace(room.background3d, room.defaultSpace)?.modelM;
  return leanForm(model) ?? model;
}

/** Bytes of what was asked for, as far as their number is known. */
interface Travels {
  size: number;
  arrived: number;
}

/** What packed files weigh on their way, roughly. */
const PACKED = 0.4;

/** The page that shows rooms, whose scripts are the most of it. */
const WORLD_PAGE = '/gamephoto.html';

/**
 * Whoever follows a link into a room waits for the room, not for the screens around it: the world page's scripts and
 * what the entrance shows travel while the user is still being signed in. The browser keeps them for the world page.
 * Answers with the room's record and the file of its entrance, where they could be had, and how far all this is. Whoever
 * asks for something as soon as the room is `known` has it before the large files: browsers fetch only a few at a time.
 */
export function fetchRoomAhead(
  id: string,
  known?: (room: RoomRecord) => void,
): {
  record: Promise<RoomRecord | undefined>;
  entrance: Promise<ArrayBuffer | undefined>;
  travels: Readonly<Travels>;
} {
  const travels = { size: 0, arrived: 0 };
  const page = fetchAhead(WORLD_PAGE).then((answer) => answer.text());
  const record = loadConfig().then(async (config) => {
    const answer = await fetchAhead(roomAddress(config, id));
    if (!answer.ok) return undefined;
    const room = (await answer.json()) as RoomRecord;
    known?.(room);
    return room;
  });
  const scripts = async () => {
    await record.catch(() => undefined);
    const addresses = (await page).matchAll(/(?:src|href)="(\/built\/[^"]+)"/g);
    await Promise.all([...addresses].map(([, address]) => keep(address!, travels)));
  };
  // Whoever enters the room asks again, and tells what is wrong.
  const entrance = record.then(async (room) => {
    const shown = room && entranceOf(room);
    return shown ? keep(shown, travels) : undefined;
  });
  scripts().catch(() => undefined);
  return { record: record.catch(() => undefined), entrance: entrance.catch(() => undefined), travels };
}

/** Has the browser keep a file that somebody will ask for soon. */
async function keep(address: string, travels?: Travels): Promise<ArrayBuffer | undefined> {
  const answer = await fetchAhead(address);
  if (!answer.ok) return undefined;
  return travels && answer.body ? readAll(answer, travels) : answer.arrayBuffer();
}

/** Tells of every piece that arrives: people's own models may take a minute. */
async function readAll({ body, headers }: Response, travels: Travels): Promise<ArrayBuffer> {
  const size = Number(headers.get('content-length'));
  const part = headers.has('content-encoding') ? PACKED : 1;
  const pieces: Uint8Array<ArrayBuffer>[] = [];
  let left = size;
  const arrive = (bytes: number) => {
    left -= bytes;
    travels.arrived += bytes;
  };
  travels.size += size;
  for (const reader = body!.getReader(); ;) {
    const { done, value } = await reader.read();
    if (done) break;
    pieces.push(value);
    arrive(Math.min(left, value.length * part));
  }
  arrive(left);
  return new Blob(pieces).arrayBuffer();
}

/** What the page itself needs goes first. */
const fetchAhead = (address: string) => fetch(address, { priority: 'low' });

/** A user's own figure is in the first picture, and known long before there is a world for it. */
export function fetchFigureAhead(reference: unknown): void {
  const address: unknown = Array.isArray(reference) ? reference[0] : reference;
  if (typeof address === 'string' && address) keep(address).catch(() => undefined);
}
