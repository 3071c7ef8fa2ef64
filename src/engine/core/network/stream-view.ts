import type { Vector } from '../vector';
import { WireError, type ByteReader } from './bytes';
import { TRANSFORM, type Announced, type Pose } from './streamed';
import { FLAGS, GOES_ON, MORE, MOVED, PACES, RISEN } from './stream-source';
import { Track, type Course, type Times } from './track';
import { readValue } from './values';

/** An entity of the page that follows one of the server. */
export interface Follower {
  /** The sections the page knows, in the server's order. It may know fewer. */
  readonly streamSections: readonly string[];
  /** The pose is the view's own and changes with the next call: copy what you keep. */
  place(pose: Pose): void;
  streamSectionData(section: string, data: string): void;
  destroy(): void;
}

export interface StreamViewOptions {
  /** Makes the page's entity; nothing when the page has no place for it, and then it is skipped. */
  create(announced: Announced): Follower | undefined;
  /** How far behind the stream entities are shown, so that there is always a next place to walk to. */
  renderLatency: number;
}

/** A page in the background draws no frames: what is older than this, in milliseconds, happens without one. */
const LONGEST_LAG = 1000;

/** What is missed for longer is left out. */
const LONGEST_DELAY = 2500;
/** Where the server has been silent for so long, in milliseconds, nobody moves on. */
const LONGEST_SILENCE = 500;
/** When it speaks again, what was missed is shown so much faster than it happened. */
const HURRY = 3;

interface Shown {
  id: string;
  follower: Follower | undefined;
  /** In whole steps, as the server counts them. */
  x: number;
  y: number;
  z: number;
  translation: Vector;
  rotation: Vector;
  scale: Vector;
  track: Track;
  moving: boolean;
}

/** Shows the entities that a server streams: makes them, moves them smoothly, hands them their sections. */
export class StreamView {
  private readonly places = new Map<number, Shown>();
  /** What happens when the entities are shown as far as that: poses change and people vanish where they did. */
  private readonly due: { at: number; happen: () => void }[] = [];
  private step = 1;
  private readonly times: Times = { before: 0, now: 0, shown: -Infinity };
  private updatedAt = 0;
  private anyMoving = false;

  constructor(private readonly options: StreamViewOptions) {}

  /** Takes the whole picture; entities that are known already stay the same ones. */
  readAll(reader: ByteReader): number {
    this.catchUp(Infinity);
    this.times.before = this.times.now;
    this.times.now = reader.double();
    this.step = reader.float();
    const before = new Map(this.places);
    this.places.clear();
    for (let left = reader.count(); left > 0; left--) this.readNewcomer(reader, before);
    for (const shown of before.values()) this.leave(shown);
    return this.times.now;
  }

  readChanges(reader: ByteReader): number {
    this.times.now = reader.double();
    this.times.before = this.times.now - reader.count();
    for (let left = reader.count(); left > 0; left--) {
      const place = reader.count();
      const shown = this.places.get(place);
      this.places.delete(place);
      if (shown) this.leave(shown);
    }
    for (let left = reader.count(); left > 0; left--) this.readNewcomer(reader);
    let place = -1;
    for (let head = reader.count(); head > 0; head = reader.count()) {
      place += Math.floor(head / FLAGS);
      this.readDifference(reader, place, head % FLAGS);
    }
    // A busy page draws late, but it draws: there everything happens where it is shown.
    if (this.times.now - this.updatedAt > LONGEST_LAG) this.catchUp(this.times.now - LONGEST_LAG);
    return this.times.now;
  }

  /** Moves the entities to where they were `renderLatency` before `time`. Call it once a frame. */
  update(time: number): void {
    this.advance(time);
    this.anyMoving = false;
    for (const shown of this.places.values()) {
      if (!shown.moving) continue;
      shown.moving = shown.track.read(this.times.shown, shown.translation);
      this.anyMoving ||= shown.moving;
      shown.follower?.place(shown);
    }
    this.catchUp(this.times.shown);
  }

  private advance(time: number): void {
    const known = this.anyMoving ? this.times.now + LONGEST_SILENCE : Infinity;
    const goal = Math.min(time - this.options.renderLatency, known);
    const hurried = this.times.shown + HURRY * (time - this.updatedAt);
    this.times.shown = goal - this.times.shown > LONGEST_DELAY ? goal : Math.min(goal, hurried);
    this.updatedAt = time;
  }

  /** Forgets everything at once, as when the line is lost. */
  clear(): void {
    this.catchUp(Infinity);
    this.times.shown = -Infinity;
    for (const { follower } of this.places.values()) follower?.destroy();
    this.places.clear();
  }

  private catchUp(time: number): void {
    while (this.due.length > 0 && this.due[0]!.at <= time) this.due.shift()!.happen();
  }

  /** Later things of the same moment come after. */
  private plan(at: number, happen: () => void): void {
    const place = this.due.findLastIndex((one) => one.at <= at) + 1;
    this.due.splice(place, 0, { at, happen });
  }

  private leave({ follower }: Shown): void {
    if (follower) this.plan(this.times.now, () => follower.destroy());
  }

  private readNewcomer(reader: ByteReader, known?: Map<number, Shown>): void {
    const place = reader.count();
    const [classId, id, parentId] = [reader.text(), reader.text(), reader.text()];
    const [x, y, z] = [reader.signed(), reader.signed(), reader.signed()];
    const since = reader.double();
    const course = this.readCourse(reader, since);
    const seconds = (Math.min(this.times.now, course.until) - since) / 1000;
    const translation = {
      x: x * this.step + course.x * seconds,
      y: y * this.step + course.y * seconds,
      z: z * this.step,
    };
    const pose = { translation, rotation: readVector(reader), scale: readVector(reader) };
    const createData = readValue(reader);
    const old = known?.get(place);
    const same = old?.id === id ? old : undefined;
    if (same) known!.delete(place);

    const follower = same
      ? same.follower
      : this.options.create({ classId, id, parentId, ...pose, createData });
    const shown: Shown = {
      id,
      follower,
      x,
      y,
      z,
      ...pose,
      translation: { ...translation },
      track: same?.track ?? new Track(),
      moving: true,
    };
    shown.track.add(this.times, translation, course);
    this.places.set(place, shown);
    const sections = reader.count();
    for (let index = 0; index < sections; index++) this.tell(shown, index, reader.text());
  }

  private readDifference(reader: ByteReader, place: number, flags: number): void {
    const shown = this.places.get(place);
    if (!shown) throw new WireError('the stream changes an entity that it never announced');
    if (flags & MOVED) {
      shown.x += reader.signed();
      shown.y += reader.signed();
      const course = flags & GOES_ON ? this.readCourse(reader, this.times.now) : undefined;
      if (flags & RISEN) shown.z += reader.signed();
      const { step } = this;
      const place = { x: shown.x * step, y: shown.y * step, z: shown.z * step };
      shown.track.add(this.times, place, course);
      shown.moving = true;
    }
    if (!(flags & MORE)) return;
    // Whoever sets out or turns has done so since the message before; whoever stops gets there only now.
    const at = flags & GOES_ON ? this.times.before : this.times.now;
    const sections = reader.count();
    if (sections & 1) {
      shown.rotation = readVector(reader);
      shown.scale = readVector(reader);
      shown.moving = true;
    }
    for (let index = 1; 2 ** index <= sections; index++) {
      if (!(sections & (1 << index))) continue;
      const data = reader.text();
      this.plan(at, () => this.tell(shown, index, data));
    }
  }

  private readCourse(reader: ByteReader, since: number): Course {
    const unit = this.step / PACES;
    const [x, y] = [reader.signed() * unit, reader.signed() * unit];
    return { x, y, until: since + (reader.count() || (x || y ? Infinity : 0)) };
  }

  private tell({ follower }: Shown, index: number, data: string): void {
    const section = follower?.streamSections[index];
    if (section === undefined || section === TRANSFORM) return;
    try {
      follower!.streamSectionData(section, data);
    } catch (error) {
      console.error(`Showing "${section}" failed.`, error);
    }
  }
}

function readVector(reader: ByteReader): Vector {
  return { x: reader.float(), y: reader.float(), z: reader.float() };
}
