import { fileAddress, functionAddress } from '../catalogue';
import { CLIPS } from '../model/figures';
import { leanForm, pictureIn, viewOf, type RoomRecord } from '../model/room';
import { findSpace } from '../model/same-space';
import type { UserRecord } from '../model/user';
import { loadConfig, type PlatformConfig } from './config';
import { Travels } from './travels';

export const roomAddress = (config: Pick<PlatformConfig, 'functions'>, id: string): string =>
  functionAddress(config, 'getObjectById', { collection: 'rooms', id });

/** What one sees of a room first, where the platform knows it: a picture or a model. */
export function entranceOf(room: RoomRecord): string | undefined {
  if (viewOf(room) === 'photo') return pictureIn(room, room.defaultSpace)?.picture.psma;
  if (viewOf(room) === 'flat') return leanForm(room.background2d?.[0]?.bg);
  const model = findSpace(room.background3d, room.defaultSpace)?.modelM;
  return leanForm(model) ?? model;
}

/** What a bar shows once all that was asked for is there. The world page works out and draws the rest. */
export const ARRIVED = 0.7;

/** What packed files weigh on their way, roughly. */
const PACKED = 0.4;

/** The page that shows rooms, whose scripts are the most of it. */
const WORLD_PAGE = '/gamephoto.html';
/** Milliseconds in which the line is for the room's record and the page's own scripts: without them no world page opens. */
const OWN_FIRST = 700;
/** The world page has enough to do with its scripts until the rest is there: that follows when most of them have come. */
const MOST_SCRIPTS = 0.35;

interface Asked {
  record: Promise<RoomRecord | undefined>;
  entrance: Promise<ArrayBuffer | undefined>;
  travels: Readonly<Pick<Travels, 'part'>>;
}

interface Ahead {
  /** Whoever asks for something now has it before the large files: browsers fetch only a few at a time. */
  known?: (room: RoomRecord) => void;
  /** Their figure is in the first picture. */
  visitor?: Promise<UserRecord | undefined>;
  /** The world page is opening already, and asks for its scripts and files itself. */
  goesFirst?: boolean;
}

/**
 * Whoever follows a link into a room waits for the room, not for the screens around it: the world page's scripts and
 * what the entrance shows travel while the user is still being signed in. The browser keeps them for the world page.
 * Answers with the room's record and the file of its entrance, where they could be had, and how far all this is.
 *
 * A busy page hears late of what has come. So the next files are always asked for while others are still on their way: the
 * line is never idle.
 */
export function fetchRoomAhead(id: string, { known, visitor, goesFirst }: Ahead = {}): Asked {
  const travels = new Travels();
  const record = loadConfig().then(async (config) => {
    const answer = await fetchAhead(roomAddress(config, id));
    if (!answer.ok) return undefined;
    const room = (await answer.json()) as RoomRecord;
    known?.(room);
    return room;
  });
  const scripts = async () => {
    const late = new Promise((resolve) => setTimeout(resolve, OWN_FIRST));
    await Promise.race([late, Promise.all([record.catch(() => undefined), ownScripts()])]);
    const loads = (await worldScripts()).map((address) => keep(address, travels).catch(() => undefined));
    await Promise.race([travels.reach(MOST_SCRIPTS), Promise.all(loads)]);
  };
  const mostScripts = goesFirst ? undefined : scripts().catch(() => undefined);
  // Whoever enters the room asks again, and tells what is wrong.
  const entrance = record.then(async (room) => {
    const shown = room && entranceOf(room);
    await mostScripts;
    if (room && viewOf(room) === 'deep')
      void visitor?.then((user) => user && fetchFigureAhead(user.avatarUrl, goesFirst));
    return shown ? keep(shown, travels) : undefined;
  });
  return { record: record.catch(() => undefined), entrance: entrance.catch(() => undefined), travels };
}

/** Until all that the page has begun with are there. */
const ownScripts = () =>
  new Promise<void>((resolve) => {
    const isHere = ({ src }: HTMLScriptElement) => !src || performance.getEntriesByName(src).length > 0;
    const look = () => {
      if (![...document.scripts].every(isHere)) return;
      news.disconnect();
      resolve();
    };
    const news = new PerformanceObserver(look);
    news.observe({ type: 'resource' });
    look();
  });

/** Where the pages are built anew all the time, the world page itself says what it needs. */
async function worldScripts(): Promise<readonly string[]> {
  const named = document.querySelector<HTMLElement>('[data-world]')?.dataset.world;
  if (named) return named.split(' ');
  const page = await (await fetchAhead(WORLD_PAGE)).text();
  return [...page.matchAll(/(?:src|href)="(\/built\/[^"]+)"/g)].map(([, address]) => address!);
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
    travels.arrive(bytes);
  };
  travels.expect(size);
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
export async function fetchFigureAhead(reference: unknown, hasClips = false): Promise<void> {
  const address: unknown = Array.isArray(reference) ? reference[0] : reference;
  const files = hasClips ? [] : [fileAddress(await loadConfig(), CLIPS)];
  if (typeof address === 'string' && address) files.push(address);
  await Promise.all(files.map((file) => keep(file))).catch(() => undefined);
}
