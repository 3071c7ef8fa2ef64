import type { Json } from '../contracts';
import type { Tied } from '../rules/realtime/family';
import type { Database } from './database';

type Way = readonly string[];

/** Most that one connection holds: seats, and things in the hand. */
const MOST = 100;

/**
 * What stands only as long as the connection that wrote it, such as a seat in a room: the store itself ends it, whatever
 * the client has left to be done.
 */
export class Ties {
  /** The session that holds each place, and its places by session. */
  private readonly holders = new Map<string, string>();
  private readonly held = new Map<string, Map<string, Way>>();

  constructor(
    private readonly database: Database,
    private readonly tied: readonly Tied[],
  ) {
    // No connection outlives the server.
    for (const { place } of tied) for (const way of this.placesLike(place)) this.endAt(way);
  }

  /** The place that ends with its connection, if what is written there is or lies in such a one. */
  placesOf(way: Way): Way[] {
    return this.tied.flatMap(({ place }) => (isLike(way, place) ? [way.slice(0, place.length)] : []));
  }

  /** A connection has written there: what another one held is theirs now. */
  note(session: string, place: Way): void {
    const path = place.join('/');
    const holder = this.holders.get(path);
    if (holder !== undefined) this.held.get(holder)?.delete(path);
    this.holders.delete(path);
    if (this.hasEnded(place)) return;
    this.holders.set(path, session);
    this.held.set(session, (this.held.get(session) ?? new Map<string, Way>()).set(path, place));
  }

  mayHold(session: string, places: readonly Way[]): boolean {
    const held = this.held.get(session);
    const more = places.filter((place) => !held?.has(place.join('/')));
    return !more.length || (held?.size ?? 0) + more.length <= MOST;
  }

  end(session: string): void {
    for (const [path, way] of this.held.get(session) ?? []) {
      // Where the disk has no room, it is tried again.
      this.endAt(way);
      this.holders.delete(path);
      this.held.get(session)!.delete(path);
    }
    this.held.delete(session);
  }

  private endAt(way: Way): void {
    if (!this.hasEnded(way)) this.database.write(way, [[[], this.endOf(way)]]);
  }

  private hasEnded(way: Way): boolean {
    const there = this.database.read(way);
    return there === null || there === this.endOf(way);
  }

  private endOf(way: Way): Json {
    return this.tied.find(({ place }) => isLike(way, place))!.end;
  }

  private placesLike(place: Way): Way[] {
    return place.reduce<Way[]>(
      (ways, name) =>
        ways.flatMap((way) => {
          if (!isAny(name)) return [[...way, name]];
          const there = this.database.read(way);
          return typeof there === 'object' ? Object.keys(there ?? {}).map((child) => [...way, child]) : [];
        }),
      [[]],
    );
  }
}

const isAny = (name: string) => name.startsWith('{');
const isLike = (way: Way, place: Way) =>
  way.length >= place.length && place.every((name, at) => isAny(name) || name === way[at]);
