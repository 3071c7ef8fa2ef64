import { documents as catalogue } from '../../src/catalogue';
import { blockedAreas, type RoomObject } from '../../src/game/ground';
import type { TileArea } from '../../src/game/records';
import { isAdHoc } from '../../src/model/ad-hoc-room';
import { whyKeptOut, type KeptOut } from '../../src/model/entry';
import { idText } from '../../src/model/ids';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { editsRoom, worldOf, type Grounds } from '../../src/model/rights';
import type { RoomRecord } from '../../src/model/room';
import type { Backend } from './backend';
import { readTileMap } from './tile-map-file';

/** What the game server takes from the store about a room, and from nowhere else. */
export interface StoredRoom {
  record: RoomRecord;
  objects: RoomObject[];
  /** Who may change things here for everybody. */
  mayEdit(uid: string): boolean;
  /** Whether somebody may stand here, or before the door while that is locked. */
  mayCome(uid: string, hasKey?: boolean): boolean;
  /** Why somebody may not come in, as far as the records here tell: whom a key or others let in, `Doors` knows. */
  whyKeptOut(uid: string, hasKey?: boolean): KeptOut | undefined;
  /** Everything that blocks the way. */
  blocked: TileArea[];
}

const ROOM_ID = /^[\w-]{1,80}$/;
/** Somebody who drags a thing about stores it many times a second. */
const AT_MOST_EVERY = 200;

type Watch = (path: string, hear: (value: unknown) => void) => () => void;

/** A record on which the room rests. */
interface Part {
  path: string;
  known: boolean;
  value: unknown;
  end(): void;
}

/**
 * Tells the room and every later state of it, until the returned function is called; nothing when there is no
 * such room.
 */
export function followRoom(
  backend: Backend,
  id: string,
  told: (stored: StoredRoom | undefined) => void,
): () => void {
  if (!ROOM_ID.test(id)) {
    told(undefined);
    return () => undefined;
  }
  const followed = new FollowedRoom(backend, id, told);
  return () => followed.end();
}

class FollowedRoom {
  private readonly parts = new Map<string, Part>();
  private painted = { address: '', areas: Promise.resolve<TileArea[]>([]) };
  private due: ReturnType<typeof setTimeout> | undefined;
  private toldBefore = false;
  private ended = false;

  constructor(
    private readonly backend: Backend,
    private readonly id: string,
    private readonly told: (stored: StoredRoom | undefined) => void,
  ) {
    this.follow('home', catalogue.events().at(DEFAULT_WORLD).path);
    this.follow('items', catalogue.roomItems(id).path, (path, hear) =>
      backend.watchAll(path, (found) => hear([...found.values()])),
    );
    this.follow('room', catalogue.rooms().at(id).path);
  }

  end(): void {
    this.ended = true;
    clearTimeout(this.due);
    for (const part of this.parts.values()) part.end();
  }

  private follow(
    name: string,
    path: string | undefined,
    watch: Watch = (place, hear) => this.backend.watch(place, hear),
  ): void {
    const before = this.parts.get(name);
    if (before?.path === path) return;
    before?.end();
    this.parts.delete(name);
    if (!path) return;
    const part: Part = { path, known: false, value: undefined, end: () => undefined };
    this.parts.set(name, part);
    const hear = (value: unknown) => {
      Object.assign(part, { known: true, value });
      if (name === 'room') this.followGrounds();
      this.soon();
    };
    part.end = watch(path, hear);
  }

  private valueOf<T>(name: string): T | undefined {
    return this.parts.get(name)?.value as T | undefined;
  }

  /** The records beside the room's own that say who may do what. */
  private followGrounds(): void {
    const room = this.valueOf<RoomRecord>('room');
    const [world, company] = [worldOf(room), idText(room?.company)];
    this.follow(
      'event',
      named(() => catalogue.events().at(world)),
    );
    this.follow(
      'plot',
      named(() => catalogue.mapPoints(world).at(this.id)),
    );
    this.follow(
      'company',
      named(() => catalogue.companies().at(company)),
    );
  }

  private soon(): void {
    if (this.due || this.ended || [...this.parts.values()].some(({ known }) => !known)) return;
    this.due = setTimeout(() => void this.tell(), this.toldBefore ? AT_MOST_EVERY : 0);
  }

  private async tell(): Promise<void> {
    this.due = undefined;
    this.toldBefore = true;
    const fields = this.valueOf<RoomRecord>('room');
    if (!fields && !isAdHoc(this.id)) return this.told(undefined);
    const record = { ...fields, id: this.id } as RoomRecord;
    const address = String(record.tileMap || record.collisionMap || '');
    if (address !== this.painted.address)
      this.painted = { address, areas: readTileMap(this.backend.origin, address, idText(record.user)) };
    const { painted } = this;
    const areas = await painted.areas;
    // Whoever has asked for another tile map meanwhile tells of everything.
    if (this.ended || painted !== this.painted) return;
    this.told(this.describe(record, areas));
  }

  private describe(record: RoomRecord, painted: TileArea[]): StoredRoom {
    const decorations = Array.isArray(record.roomObjects) ? record.roomObjects : [];
    const objects = [...decorations, ...(this.valueOf<RoomObject[]>('items') ?? [])];
    const grounds: Grounds = {
      room: record,
      event: this.valueOf('event'),
      home: this.valueOf('home'),
      company: this.valueOf('company'),
      plot: this.valueOf('plot'),
    };
    const mayEdit = (uid: string) => editsRoom({ uid }, grounds);
    const comer = (uid: string, hasKey = false) => ({
      person: { uid },
      room: record,
      grounds,
      runsIt: hasKey || mayEdit(uid),
    });
    return {
      record,
      objects,
      mayEdit,
      mayCome: (uid, hasKey) => !whyKeptOut({ ...comer(uid, hasKey), passesLock: true }),
      whyKeptOut: (uid, hasKey) => whyKeptOut(comer(uid, hasKey)),
      blocked: [...blockedAreas(record, objects), ...painted],
    };
  }
}

/** What a room's record names can be missing, or no name at all. */
function named(place: () => { path: string }): string | undefined {
  try {
    return place().path;
  } catch {
    return undefined;
  }
}
