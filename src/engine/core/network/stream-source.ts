import { ByteWriter } from './bytes';
import { Kind } from './messages';
import type { Pose, Streamed } from './streamed';
import { writeValue } from './values';

/** Which parts follow in an entity's entry of a message of changes. */
export const MOVED = 1;
export const RISEN = 2;
export const MORE = 4;
export const FLAGS = 8;

/** What the pages know of an entity: the values last sent, positions in whole steps. */
interface Known {
  entity: Streamed;
  x: number;
  y: number;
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
  private readonly added = new Set<Streamed>();
  private readonly removed: number[] = [];
  private readonly writer = new ByteWriter(16_384);
  private lastTime = 0;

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
  all(): Uint8Array {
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

    writer.count(this.removed.length);
    for (const place of this.removed) writer.count(place);
    writer.count(this.added.size);
    const changed = this.removed.length > 0 || this.added.size > 0;
    this.removed.length = 0;

    const newcomers = [...this.added].map((entity) => this.settle(entity));
    this.added.clear();
    for (const place of newcomers) this.announce(place, this.places[place]!);
    return this.writeDifferences() || changed ? writer.take() : undefined;
  }

  private settle(entity: Streamed): number {
    const free = this.places.indexOf(undefined);
    const place = free < 0 ? this.places.length : free;
    const { translation } = entity;
    this.places[place] = {
      entity,
      x: Math.round(translation.x / this.step),
      y: Math.round(translation.y / this.step),
      z: Math.round(translation.z / this.step),
      turn: turnOf(entity),
      texts: entity.streamSections.map((section, index) =>
        index === 0 ? '' : entity.streamSectionData(section),
      ),
    };
    this.placeOf.set(entity, place);
    return place;
  }

  private announce(place: number, { entity, x, y, z, turn, texts }: Known): void {
    const { writer } = this;
    writer.count(place).text(entity.classId).text(entity.id).text(entity.parentId);
    writer.signed(x).signed(y).signed(z);
    for (const part of turn) writer.float(part);
    writeValue(writer, entity.streamCreateData());
    writer.count(texts.length);
    for (const text of texts) writer.text(text);
  }

  /** One entry for each entity that changed, each starting with the distance from the place before; 0 ends. */
  private writeDifferences(): boolean {
    let last = -1;
    for (let place = 0; place < this.places.length; place++) {
      const known = this.places[place];
      if (known && this.writeDifference(known, place - last)) last = place;
    }
    this.writer.count(0);
    return last >= 0;
  }

  private writeDifference(known: Known, gap: number): boolean {
    const { writer, step } = this;
    const { translation } = known.entity;
    const x = Math.round(translation.x / step);
    const y = Math.round(translation.y / step);
    const z = Math.round(translation.z / step);
    const moved = x !== known.x || y !== known.y;
    const sections = changedSections(known);
    const flags = (moved ? MOVED : 0) + (z !== known.z ? RISEN : 0) + (sections ? MORE : 0);
    if (!flags) return false;

    writer.count(gap * FLAGS + flags);
    if (moved) writer.signed(x - known.x).signed(y - known.y);
    if (flags & RISEN) writer.signed(z - known.z);
    known.x = x;
    known.y = y;
    known.z = z;
    if (sections) this.writeSections(known, sections);
    return true;
  }

  private writeSections(known: Known, sections: number): void {
    this.writer.count(sections);
    if (sections & 1) for (const part of known.turn) this.writer.float(part);
    for (let index = 1; index < known.texts.length; index++) {
      if (sections & (1 << index)) this.writer.text(known.texts[index]!);
    }
  }
}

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
