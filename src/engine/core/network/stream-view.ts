import type { Vector } from '../vector';
import { WireError, type ByteReader } from './bytes';
import { TRANSFORM, type Announced, type Pose } from './streamed';
import { FLAGS, GOES_ON, MORE, MOVED, PACES, RISEN } from './stream-source';
import { Track } from './track';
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
  private time = 0;

  constructor(private readonly options: StreamViewOptions) {}

  /** Takes the whole picture; entities that are known already stay the same ones. */
  readAll(reader: ByteReader): number {
    this.catchUp(Infinity);
    this.time = reader.double();
    this.step = reader.float();
    const before = new Map(this.places);
    this.places.clear();
    for (let left = reader.count(); left > 0; left--) this.readNewcomer(reader, before);
    for (const shown of before.values()) this.leave(shown);
    return this.time;
  }

  readChanges(reader: ByteReader): number {
    this.time = reader.double();
    const since = reader.count();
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
      this.readDifference(reader, place, head % FLAGS, this.time - since);
    }
    this.catchUp(this.time - LONGEST_LAG);
    return this.time;
  }

  /** Moves the entities to where they were `renderLatency` before `time`. Call it once a frame. */
  update(time: number): void {
    const shownTime = time - this.options.renderLatency;
    for (const shown of this.places.values()) {
      if (!shown.moving) continue;
      shown.moving = shown.track.read(shownTime, shown.translation);
      shown.follower?.place(shown);
    }
    this.catchUp(shownTime);
  }

  /** Forgets everything at once, as when the line is lost. */
  clear(): void {
    this.catchUp(Infinity);
    for (const { follower } of this.places.values()) follower?.destroy();
    this.places.clear();
  }

  private catchUp(time: number): void {
    while (this.due.length > 0 && this.due[0]!.at <= time) this.due.shift()!.happen();
  }

  private leave({ follower }: Shown): void {
    if (follower) this.due.push({ at: this.time, happen: () => follower.destroy() });
  }

  private readNewcomer(reader: ByteReader, known?: Map<number, Shown>): void {
    const place = reader.count();
    const [classId, id, parentId] = [reader.text(), reader.text(), reader.text()];
    const [x, y, z] = [reader.signed(), reader.signed(), reader.signed()];
    const since = (this.time - reader.double()) / 1000;
    const [paceX, paceY] = [this.readPace(reader), this.readPace(reader)];
    const translation = {
      x: x * this.step + paceX * since,
      y: y * this.step + paceY * since,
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
    shown.track.add(this.time, translation.x, translation.y, translation.z, paceX, paceY);
    this.places.set(place, shown);
    const sections = reader.count();
    for (let index = 0; index < sections; index++) this.tell(shown, index, reader.text());
  }

  private readDifference(reader: ByteReader, place: number, flags: number, before: number): void {
    const shown = this.places.get(place);
    if (!shown) throw new WireError('the stream changes an entity that it never announced');
    if (flags & MOVED) {
      shown.x += reader.signed();
      shown.y += reader.signed();
      const [paceX, paceY] = flags & GOES_ON ? [this.readPace(reader), this.readPace(reader)] : [0, 0];
      if (flags & RISEN) shown.z += reader.signed();
      const { step } = this;
      shown.track.hold(before);
      shown.track.add(this.time, shown.x * step, shown.y * step, shown.z * step, paceX, paceY);
      shown.moving = true;
    }
    if (!(flags & MORE)) return;
    const sections = reader.count();
    if (sections & 1) {
      shown.rotation = readVector(reader);
      shown.scale = readVector(reader);
      shown.moving = true;
    }
    for (let index = 1; 2 ** index <= sections; index++) {
      if (!(sections & (1 << index))) continue;
      const data = reader.text();
      this.due.push({ at: this.time, happen: () => this.tell(shown, index, data) });
    }
  }

  private readPace(reader: ByteReader): number {
    return (reader.signed() * this.step) / PACES;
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
