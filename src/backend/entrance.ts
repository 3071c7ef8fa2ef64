import { functionAddress } from '../catalogue';
import { pictureIn, viewOf, type RoomRecord } from '../model/room';
import { findSpace } from '../model/same-space';
import { loadConfig, type PlatformConfig } from './config';

export const roomAddress = (config: Pick<PlatformConfig, 'functions'>, id: string): string =>
  functionAddress(config, 'getObjectById', { collection: 'rooms', id });

/** What one sees of a room first: its picture or its model, where it has one. */
export function entranceOf(room: RoomRecord): string | undefined {
  return viewOf(room) === 'photo'
    ? pictureIn(room, room.defaultSpace)?.picture.psma
    : findSpace(room.background3d, room.defaultSpace)?.modelM;
}

/** The page that shows rooms, whose scripts are the most of it. */
const WORLD_PAGE = '/gamephoto.html';

/**
 * Whoever follows a link into a room waits for the room, not for the screens around it: the world page's scripts and
 * what the entrance shows travel while the user is still being signed in. The browser keeps them for the world page.
 * Answers with the room's record and the file of its entrance, where they could be had.
 */
export function fetchRoomAhead(id: string): {
  record: Promise<RoomRecord | undefined>;
  entrance: Promise<ArrayBuffer | undefined>;
} {
  const page = fetchAhead(WORLD_PAGE).then(async (answer) => {
    const scripts = (await answer.text()).matchAll(/(?:src|href)="(\/built\/[^"]+)"/g);
    await Promise.all([...scripts].map(([, address]) => keep(address!)));
  });
  const record = loadConfig().then(async (config) => {
    const answer = await fetchAhead(roomAddress(config, id));
    return answer.ok ? ((await answer.json()) as RoomRecord) : undefined;
  });
  // Whoever enters the room asks again, and tells what is wrong.
  const entrance = record.then(async (room) => {
    const shown = room && entranceOf(room);
    return shown ? keep(shown) : undefined;
  });
  page.catch(() => undefined);
  return { record: record.catch(() => undefined), entrance: entrance.catch(() => undefined) };
}

/** Has the browser keep a file that somebody will ask for soon. */
export async function keep(address: string): Promise<ArrayBuffer | undefined> {
  const answer = await fetchAhead(address);
  return answer.ok ? answer.arrayBuffer() : undefined;
}

/** What the page itself needs goes first. */
const fetchAhead = (address: string) => fetch(address, { priority: 'low' });

/** A user's own figure is in the first picture, and known long before there is a world for it. */
export function fetchFigureAhead(reference: unknown): void {
  const address: unknown = Array.isArray(reference) ? reference[0] : reference;
  if (typeof address === 'string' && address) keep(address).catch(() => undefined);
}
