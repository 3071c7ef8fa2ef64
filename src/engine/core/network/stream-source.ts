import { ByteWriter } from './bytes';
import { Kind } from './messages';
import { STILL, type Pose, type Streamed } from './streamed';
import { writeValue } from './values';

/** Which parts follow in an entity's entry of a message of changes; the last two only with the first. */
export const MOVED = 1;
export const MORE = 2;
export const GOES_ON = 4;
export const RISEN = 8;
export const FLAGS = 16;

/** A pace travels in this part of a step a second. */
export const PACES = 8;
/** While anybody moves, pages hear at least this often that the server is still there, in milliseconds. */
const SILENCE = 250;
/** Steps between where somebody is and where the pages show them that are not worth telling. */
const SLACK = 0.75;

/** Where an entity was at that time, in whole steps, and how it goes on from there. */
interface Course {
  x: number;
  y: number;
  at: number;
  paceX: number;
  paceY: number;
  /** Milliseconds until it stands or is told anew; 0 when that isn't known. */
  lasts: number;
}

/** What the pages know of an entity: the values last sent. */
interface Known extends Course {
  entity: Streamed;
  z: number;
  turn: Turn;
  /** By section; the first belongs to the pose and stays empty. */
  texts: string[];
}

type Turn = [number, number, number, number, number, number];
const turnOf = ({ rotation, scale }: Pose): Turn => [
  rotation.x,
  rotation.y,
  rotation.z,
  scale.x,
  scale.y,
  scale.z,
];

/**
 * Streams the entities of one room. A message of changes is made once and goes to every page, so the cost of
 * a page is one send. It tells only what differs from the message before: whoever missed one needs `all`.
 */
export class StreamSource {
  /** An entity travels as its place in this list; freed places are used again to keep the numbers small. */
  private readonly places: (Known | undefined)[] = [];
  private readonly placeOf = new Map<Streamed, number>();
  /** Where the last changes happened: x and y of one after the other, in world units. */
  readonly scenes: number[] = [];
  private readonly added = new Set<Streamed>();
  private readonly removed: number[] = [];
  private readonly writer = new ByteWriter(16_384);
  private lastTime = 0;
  private toldAt = 0;

  /** @param step the smallest difference of position that is worth telling, in world units */
  constructor(private readonly step: number) {}

  add(entity: Streamed): void {
    this.added.add(entity);
  }

  remove(entity: Streamed): void {
    this.added.delete(entity);
    const place = this.placeOf.get(entity);
    if (place === undefined) return;
    this.placeOf.delete(entity);
    this.places[place] = undefined;
    this.removed.push(place);
  }

  /** Everything the pages should know by now, for one that has just come or has fallen behind. */
  all(): Uint8Array<ArrayBuffer> {
    const { writer } = this;
    writer.reset().byte(Kind.StreamAll).double(this.lastTime).float(this.step).count(this.placeOf.size);
    this.places.forEach((known, place) => known && this.announce(place, known));
    return writer.take();
  }

  /** What changed since the last call, or nothing when all stood still. */
  changes(time: number): Uint8Array | undefined {
    const { writer } = this;
    writer.reset().byte(Kind.StreamChanges).double(time);
    writer.count(Math.min(1000, Math.round(time - this.lastTime)));
    this.lastTime = time;
    this.scenes.length = 0;

    writer.count(this.removed.length);
    for (const place of this.removed) writer.count(place);
    writer.count(this.added.size);
    const changed = this.removed.length > 0 || this.added.size > 0;
    this.removed.length = 0;

    const newcomers = [...this.added].map((entity) => this.settle(entity, time));
    this.added.clear();
    for (const place of newcomers) this.announce(place, this.places[place]!);
    if (!this.writeDifferences(time) && !changed && !this.isDue(time)) return undefined;
    this.toldAt = time;
    return writer.take();
  }

  /** Without news pages walk nobody on for long. */
  private isDue(time: number): boolean {
    return time - this.toldAt >= SILENCE && this.places.some((known) => known && goesOn(known));
  }

  private settle(entity: Streamed, at: number): number {
    const free = this.places.indexOf(undefined);
    const place = free < 0 ? this.places.length : free;
    this.places[place] = {
      entity,
      ...this.courseOf(entity, at),
      z: Math.round(entity.translation.z / this.step),
      turn: turnOf(entity),
      texts: entity.streamSections.map((section, index) =>
        index === 0 ? '' : entity.streamSectionData(section),
      ),
    };
    this.placeOf.set(entity, place);
    this.scenes.push(entity.translation.x, entity.translation.y);
    return place;
  }

  private announce(place: number, known: Known): void {
    const { entity, x, y, z, at, turn, texts } = known;
    const { writer } = this;
    writer.count(place).text(entity.classId).text(entity.id).text(entity.parentId);
    writer.signed(x).signed(y).signed(z).double(at);
    this.writePace(known);
    for (const part of turn) writer.float(part);
    writeValue(writer, entity.streamCreateData());
    writer.count(texts.length);
    for (const text of texts) writer.text(text);
  }

  /** One entry for each entity that changed, each starting with the distance from the place before; 0 ends. */
  private writeDifferences(time: number): boolean {
    let last = -1;
    for (let place = 0; place < this.places.length; place++) {
      const known = this.places[place];
      if (!known || known.entity.resting) continue;
      if (this.writeDifference(known, place - last, time)) last = place;
    }
    this.writer.count(0);
    return last >= 0;
  }

  private writeDifference(known: Known, gap: number, time: number): boolean {
    const { writer, step } = this;
    const { translation } = known.entity;
    const sections = changedSections(known);
    const rise = Math.round(translation.z / step) - known.z;
    const moved = rise !== 0 || this.strays(known, time);
    if (!moved && !sections) return false;
    this.scenes.push(translation.x, translation.y);

    const { x, y } = known;
    if (moved) Object.assign(known, this.courseOf(known.entity, time));
    const walks = moved && goesOn(known);
    const flags = (moved ? MOVED : 0) + (rise ? RISEN : 0) + (sections ? MORE : 0) + (walks ? GOES_ON : 0);
    writer.count(gap * FLAGS + flags);
    if (moved) writer.signed(known.x - x).signed(known.y - y);
    if (walks) this.writePace(known);
    if (rise) writer.signed(rise);
    known.z += rise;
    if (sections) this.writeSections(known, sections);
    return true;
  }

  /** Whether it is elsewhere than the pages walk it by themselves. */
  private strays({ entity, x, y, at, paceX, paceY, lasts }: Known, time: number): boolean {
    // Where a way has ended is told to the step.
    if (lasts && time >= at + lasts) return true;
    const { translation } = entity;
    const seconds = (time - at) / 1000 / PACES;
    return (
      Math.abs(translation.x / this.step - x - paceX * seconds) > SLACK ||
      Math.abs(translation.y / this.step - y - paceY * seconds) > SLACK
    );
  }

  private courseOf({ translation, pace = STILL }: Streamed, at: number): Course {
    const { step } = this;
    return {
      x: Math.round(translation.x / step),
      y: Math.round(translation.y / step),
      at,
      paceX: Math.round((pace.x / step) * PACES),
      paceY: Math.round((pace.y / step) * PACES),
      lasts: Math.ceil(pace.lasts ?? 0),
    };
  }

  private writePace({ paceX, paceY, lasts }: Course): void {
    this.writer.signed(paceX).signed(paceY).count(lasts);
  }

  private writeSections(known: Known, sections: number): void {
    this.writer.count(sections);
    if (sections & 1) for (const part of known.turn) this.writer.float(part);
    for (let index = 1; index < known.texts.length; index++) {
      if (sections & (1 << index)) this.writer.text(known.texts[index]!);
    }
  }
}

const goesOn = ({ paceX, paceY }: Course) => paceX !== 0 || paceY !== 0;

/** Takes over what changed besides the position and returns it as one bit a section. */
function changedSections(known: Known): number {
  const { entity, turn, texts } = known;
  let changed = 0;
  if (hasTurned(entity, turn)) {
    known.turn = turnOf(entity);
    changed = 1;
  }
  for (let index = 1; index < texts.length; index++) {
    const text = entity.streamSectionData(entity.streamSections[index]!);
    if (text === texts[index]) continue;
    texts[index] = text;
    changed |= 1 << index;
  }
  return changed;
}

function hasTurned({ rotation, scale }: Pose, turn: Turn): boolean {
  return (
    rotation.x !== turn[0] ||
    rotation.y !== turn[1] ||
    rotation.z !== turn[2] ||
    scale.x !== turn[3] ||
    scale.y !== turn[4] ||
    scale.z !== turn[5]
  );
}
