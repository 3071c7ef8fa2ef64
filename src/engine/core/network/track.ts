import type { Vector } from '../vector';

const KEPT = 8;
const FIELDS = 4;
/** Whoever goes on is walked on for so many milliseconds, then the server must have fallen silent. */
const LONGEST_WAY = 4000;

/** The last few places where an entity was seen, to show it smoothly between them. */
export class Track {
  private readonly samples = new Float64Array(KEPT * FIELDS);
  private count = 0;
  /** How many samples lie before the time asked last. */
  private passed = 0;
  /** How it goes on from the last place, in world units a millisecond. */
  private readonly pace = { x: 0, y: 0 };

  add(time: number, x: number, y: number, z: number, paceX = 0, paceY = 0): void {
    this.pace.x = paceX / 1000;
    this.pace.y = paceY / 1000;
    if (this.count === KEPT) {
      this.samples.copyWithin(0, FIELDS);
      this.count--;
      this.passed = Math.max(0, this.passed - 1);
    }
    this.samples.set([time, x, y, z], this.count * FIELDS);
    this.count++;
  }

  /** Notes that until then the entity went on as it was told, or stood still, so that it doesn't turn off early. */
  hold(time: number): void {
    const last = (this.count - 1) * FIELDS;
    if (last < 0 || this.samples[last]! >= time) return;
    const { x, y, z } = this.beyond(time, { x: 0, y: 0, z: 0 });
    this.add(time, x, y, z);
  }

  /** Writes the place at that time to `point`; true while there is more way to come. */
  read(time: number, point: Vector): boolean {
    const { samples } = this;
    while (this.passed < this.count && samples[this.passed * FIELDS]! <= time) this.passed++;
    if (this.passed === this.count) {
      this.beyond(time, point);
      return this.pace.x !== 0 || this.pace.y !== 0;
    }
    const after = this.passed * FIELDS;
    const before = Math.max(0, this.passed - 1) * FIELDS;
    const span = samples[after]! - samples[before]!;
    const part = span > 0 ? (time - samples[before]!) / span : 0;
    point.x = samples[before + 1]! + (samples[after + 1]! - samples[before + 1]!) * part;
    point.y = samples[before + 2]! + (samples[after + 2]! - samples[before + 2]!) * part;
    point.z = samples[before + 3]! + (samples[after + 3]! - samples[before + 3]!) * part;
    return true;
  }

  /** Where it is after the last place that is known. */
  private beyond(time: number, point: Vector): Vector {
    const { samples, pace } = this;
    const last = (this.count - 1) * FIELDS;
    const since = Math.min(time - samples[last]!, LONGEST_WAY);
    point.x = samples[last + 1]! + pace.x * since;
    point.y = samples[last + 2]! + pace.y * since;
    point.z = samples[last + 3]!;
    return point;
  }
}
