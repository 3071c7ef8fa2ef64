import type { Vector } from '../vector';

const KEPT = 8;
const FIELDS = 4;

/** The last few places where an entity was seen, to show it smoothly between them. */
export class Track {
  private readonly samples = new Float64Array(KEPT * FIELDS);
  private count = 0;
  /** How many samples lie before the time asked last. */
  private passed = 0;

  add(time: number, x: number, y: number, z: number): void {
    if (this.count === KEPT) {
      this.samples.copyWithin(0, FIELDS);
      this.count--;
      this.passed = Math.max(0, this.passed - 1);
    }
    this.samples.set([time, x, y, z], this.count * FIELDS);
    this.count++;
  }

  /** Notes that the entity still stood at its last place at that time, so that it doesn't creep off early. */
  hold(time: number): void {
    const last = (this.count - 1) * FIELDS;
    if (last < 0 || this.samples[last]! >= time) return;
    this.add(time, this.samples[last + 1]!, this.samples[last + 2]!, this.samples[last + 3]!);
  }

  /** Writes the place at that time to `point`; true while there is more way to come. */
  read(time: number, point: Vector): boolean {
    const { samples } = this;
    while (this.passed < this.count && samples[this.passed * FIELDS]! <= time) this.passed++;
    const after = Math.min(this.passed, this.count - 1) * FIELDS;
    const before = Math.max(0, this.passed - 1) * FIELDS;
    const span = samples[after]! - samples[before]!;
    const part = span > 0 ? (time - samples[before]!) / span : 0;
    point.x = samples[before + 1]! + (samples[after + 1]! - samples[before + 1]!) * part;
    point.y = samples[before + 2]! + (samples[after + 2]! - samples[before + 2]!) * part;
    point.z = samples[before + 3]! + (samples[after + 3]! - samples[before + 3]!) * part;
    return this.passed < this.count;
  }
}
