import type { Caller, Json } from '../contracts';
import type { Grounds, Right } from '../documents/grounds';
import { inTurn } from '../fairness/turns';
import type { RealtimeRules } from '../rules/realtime';
import type { Database } from './database';

type Way = readonly string[];

/** Most that one connection holds: seats, and things in the hand. */
const MOST = 100;

/** A place that somebody has as long as their connection stands, and as they may. */
interface Hold extends Right {
  session: string;
  way: Way;
}

/**
 * What stands only as long as the connection that wrote it, such as a seat in a room: the store itself ends it, whatever
 * the client has left to be done.
 */
export class Ties {
  /** Who holds each place, and the same by session. */
  private readonly holds = new Map<string, Hold>();
  private readonly held = new Map<string, Map<string, Hold>>();

  constructor(
    private readonly database: Database,
    private readonly rules: Pick<RealtimeRules, 'mayWrite' | 'tied'>,
    private readonly grounds: Grounds,
  ) {
    // No connection outlives the server.
    for (const { place } of rules.tied) for (const way of this.placesLike(place)) this.endAt(way);
  }

  /** The place that ends with its connection, if what is written there is or lies in such a one. */
  placesOf(way: Way): Way[] {
    return this.rules.tied.flatMap(({ place }) => (isLike(way, place) ? [way.slice(0, place.length)] : []));
  }

  /** A connection has written there: what another one held is theirs now. */
  note(session: string, way: Way, caller: Caller | undefined): void {
    const path = way.join('/');
    this.forget(path);
    if (this.hasEnded(way)) return;
    let isDoubtful = false;
    const hold: Hold = {
      ...{ session, way },
      shaken: () => {
        if (isDoubtful) return;
        isDoubtful = true;
        inTurn(caller?.uid ?? session, () => {
          isDoubtful = false;
          if (this.holds.get(path) === hold && !this.mayKeep(hold, caller)) this.endHold(hold);
          return true;
        });
      },
    };
    this.holds.set(path, hold);
    this.held.set(session, (this.held.get(session) ?? new Map<string, Hold>()).set(path, hold));
    this.mayKeep(hold, caller);
  }

  /** Whether somebody might take the place now as they have it. */
  private mayKeep(hold: Hold, caller: Caller | undefined): boolean {
    const there = this.database.read(hold.way);
    return this.grounds.judge(hold, () => this.rules.mayWrite(caller, [[hold.way, there]]));
  }

  private forget(path: string): void {
    const hold = this.holds.get(path);
    if (!hold) return;
    this.grounds.end(hold);
    this.holds.delete(path);
    this.held.get(hold.session)?.delete(path);
  }

  mayHold(session: string, places: readonly Way[]): boolean {
    const held = this.held.get(session);
    const more = places.filter((place) => !held?.has(place.join('/')));
    return !more.length || (held?.size ?? 0) + more.length <= MOST;
  }

  end(session: string): void {
    for (const hold of [...(this.held.get(session)?.values() ?? [])]) this.endHold(hold);
    this.held.delete(session);
  }

  private endHold({ way }: Hold): void {
    // Where the disk has no room, it is tried again.
    this.endAt(way);
    this.forget(way.join('/'));
  }

  private endAt(way: Way): void {
    if (!this.hasEnded(way)) this.database.write(way, [[[], this.endOf(way)]]);
  }

  private hasEnded(way: Way): boolean {
    const there = this.database.read(way);
    return there === null || there === this.endOf(way);
  }

  private endOf(way: Way): Json {
    return this.rules.tied.find(({ place }) => isLike(way, place))!.end;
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
