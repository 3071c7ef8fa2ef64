import { vector, type Vector } from '../vector';

const KEPT = 16;
const FIELDS = 4;
/** Milliseconds in which a figure gets to where it belongs when it was shown elsewhere. */
const FADES = 200;

/** How an entity goes on from a place, in world units a second; `until` then it stands. */
export interface Course {
  readonly x: number;
  readonly y: number;
  readonly until: number;
}
/** The server's times of the last two messages, and the one that is shown. */
export interface Times {
  before: number;
  now: number;
  shown: number;
}
const NOWHERE: Course = { x: 0, y: 0, until: -Infinity };

/** The last few places where an entity was seen, to show it smoothly between them and beyond. */
export class Track {
  private readonly samples = new Float64Array(KEPT * FIELDS);
  private count = 0;
  /** How many samples lie before the time asked last. */
  private passed = 0;
  private course = NOWHERE;
  /** How far from its place it was shown when that became known, and when. */
  private readonly error = vector();
  private erredAt = -Infinity;

  /** It is there now and goes on like that. Until the message before it went on as was known. */
  add({ before, now, shown }: Readonly<Times>, { x, y, z }: Readonly<Vector>, course = NOWHERE): void {
    const isLate = this.count > 0 && shown > before;
    const seen = vector();
    if (isLate) this.read(shown, seen);
    if (this.course.until < before) this.hold(this.course.until);
    this.hold(before);
    this.put(now, x, y, z);
    this.course = course;
    if (isLate) this.correct(shown, seen);
  }

  /** Writes the place at that time to `point`; true while there is more way to come. */
  read(time: number, point: Vector): boolean {
    const goesOn = this.locate(time, point);
    const left = 1 - Math.abs(time - this.erredAt) / FADES;
    if (left <= 0) return goesOn;
    point.x += this.error.x * left;
    point.y += this.error.y * left;
    point.z += this.error.z * left;
    return true;
  }

  /** From where it was shown it gets to its place little by little. */
  private correct(time: number, { x, y, z }: Readonly<Vector>): void {
    const { error } = this;
    this.locate(time, error);
    error.x = x - error.x;
    error.y = y - error.y;
    error.z = z - error.z;
    this.erredAt = time;
  }

  private hold(time: number): void {
    const last = (this.count - 1) * FIELDS;
    if (last < 0 || this.samples[last]! >= time) return;
    const { x, y, z } = this.beyond(time, vector());
    this.put(time, x, y, z);
  }

  private put(time: number, x: number, y: number, z: number): void {
    if (this.count === KEPT) {
      this.samples.copyWithin(0, FIELDS);
      this.count--;
      this.passed = Math.max(0, this.passed - 1);
    }
    this.samples.set([time, x, y, z], this.count * FIELDS);
    this.count++;
  }

  private locate(time: number, point: Vector): boolean {
    const { samples } = this;
    while (this.passed < this.count && samples[this.passed * FIELDS]! <= time) this.passed++;
    if (this.passed === this.count) {
      this.beyond(time, point);
      return time < this.course.until;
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
    const { samples, course } = this;
    const last = (this.count - 1) * FIELDS;
    const seconds = Math.max(0, Math.min(time, course.until) - samples[last]!) / 1000;
    point.x = samples[last + 1]! + course.x * seconds;
    point.y = samples[last + 2]! + course.y * seconds;
    point.z = samples[last + 3]!;
    return point;
  }
}
