import { Emitter, type Vector } from '../../engine/core';
import type { Fighter } from '../../game/combat';
import type { Hands } from '../../game/hands';
import type { Standing } from '../../game/standing';
import type { Figure } from '../characters/crowd/figure';
import type { PositionDocument } from '../../model/position';
import type { UserRecord } from '../../model/user';

/** What somebody shows and how they want to be heard, as the game server tells. */
export interface Signs {
  /** Names of small pictures; empty for none. */
  action: string;
  speech: string;
  /** By distance, by nobody, or by everybody. */
  volume: -1 | 0 | 1;
}

/** Somebody in the room. The record may come later than the place. */
export interface Person {
  readonly uid: string;
  readonly signs: Signs;
  record: UserRecord;
  /** The latest place that presence told; the own user's is `Pose`. */
  position?: PositionDocument;
  /** Where the figure is now for this page's user, in metres or tiles; nowhere for one who can't be seen. */
  seenAt?: { x: number; y: number };
  /** Their body, in 3D rooms. */
  figure?: Figure;
  /** A film is shown in the body's place. */
  isFilm?: boolean;
  /** The line just said, shown over the figure for a while. */
  line?: string;
  /** The way they look, if they have turned their view: radians, as with `Pose.yaw`. */
  looks?: number;
  /** Where their real hands are, if they wear a headset. */
  hands?: Hands;
  /** In rooms where people fight. */
  fight?: Fighter & {
    hitPoints: number;
    /** Where the body turns while it stands before somebody it fights. */
    facing?: number;
  };
}

/** Somebody as the game server shows them. Where it also moves people (rooms of tiles) their place counts. */
export interface Streamed {
  /** In scene units. */
  readonly translation: Readonly<Vector>;
  /** "SE" walks that way, "PSE" stands, "sitSE" sits. */
  readonly direction: string;
  /** Where they say that they stand, in 3D rooms with somebody whose page has no shell. */
  readonly standing?: Standing | undefined;
  /** Shows them there, once presence knows no better any more. */
  standThere?(): void;
}

export interface PeopleEvents {
  came: [person: Person];
  /** Another record: name, picture or avatar. */
  changed: [person: Person];
  moved: [person: Person, position: PositionDocument];
  said: [person: Person, line: string];
  left: [person: Person];
  /** All figures have their poses for the picture that is about to be drawn: what hangs on them can follow. */
  posed: [];
  /** Lost a fight, and begins anew with all points: somebody's uid, or an NPC's id. */
  beaten: [id: string];
}

/**
 * Everybody in the room, once each: the game server's stream and the host's presence both bring people, and
 * whoever tells first creates the person.
 */
export class People extends Emitter<PeopleEvents> {
  /** The own user's id. */
  uid = '';
  /** What the game server made for this page's user. Another one of the same user is a login elsewhere. */
  ownEntity = '';
  /** There is neither a shell nor a session, or not yet: nobody else learns of the own user. */
  alone = false;
  /** Those whom the game server shows, by user id. */
  readonly streamed = new Map<string, Streamed>();
  private readonly byUid = new Map<string, Person>();

  get self(): Person | undefined {
    return this.byUid.get(this.uid);
  }

  get all(): Iterable<Person> {
    return this.byUid.values();
  }

  get count(): number {
    return this.byUid.size;
  }

  find(uid: string): Person | undefined {
    return this.byUid.get(uid);
  }

  /** Takes a record; a known person keeps the fields that it lacks. */
  meet(record: Partial<UserRecord> & { uid: string }, position?: PositionDocument): Person {
    const known = this.byUid.get(record.uid);
    if (known) {
      known.record = { ...known.record, ...record };
      this.emit('changed', known);
      if (position) this.move(position);
      return known;
    }
    const signs: Signs = { action: '', speech: '', volume: -1 };
    const person: Person = { uid: record.uid, signs, record: { ...record }, position };
    this.byUid.set(person.uid, person);
    this.emit('came', person);
    return person;
  }

  move(position: PositionDocument): void {
    const person = this.byUid.get(position.uid);
    if (!person) return;
    person.position = position;
    this.emit('moved', person, position);
  }

  say(uid: string, line: string): void {
    const person = this.byUid.get(uid);
    if (!person) return;
    person.line = line;
    this.emit('said', person, line);
  }

  leave(uid: string): void {
    const person = this.byUid.get(uid);
    if (!person) return;
    this.byUid.delete(uid);
    this.emit('left', person);
  }

  /** The user goes to another room. Whoever is there as well is told of anew. */
  leaveOthers(): void {
    for (const uid of [...this.byUid.keys()]) if (uid !== this.uid) this.leave(uid);
  }

  clear(): void {
    for (const uid of [...this.byUid.keys()]) this.leave(uid);
  }
}
