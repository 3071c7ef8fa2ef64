import { Entity } from '../../../src/engine/core/entity';
import { STILL, type Pace, type Streamed } from '../../../src/engine/core/network/streamed';
import type { Value } from '../../../src/engine/core/network/values';
import type { Ground } from '../ground';

let made = 0;
/** In milliseconds. */
const LONGEST_REST = 1000;

/** Something that lives in a room on the server and is shown on its pages. */
export abstract class StreamedBody extends Entity implements Streamed {
  /** The pose shown, such as "SE", "PSE", "sitSE" or "stop". */
  direction = 'stop';
  /** Passed over in this step, since it only stands or goes straight on. */
  resting = false;
  private restsUntil = 0;
  private livedAt = -1;
  private course = STILL;

  constructor(
    readonly ground: Ground,
    private readonly streamed: { readonly classId: string; readonly sections: readonly string[] },
  ) {
    super(`${streamed.classId}-${(made += 1)}`);
  }

  get classId(): string {
    return this.streamed.classId;
  }

  get parentId(): string {
    return this.ground.id;
  }

  get streamSections(): readonly string[] {
    return this.streamed.sections;
  }

  /** Nobody draws here, so there is no one to tell: the stream compares places by itself. */
  override touch(): void {}

  /** How it stands or goes straight on while nothing else happens to it: then one long step does for many short ones. */
  protected get idle(): Pace | undefined {
    return undefined;
  }

  override live(delta: number, time: number): void {
    // Somebody may have woken it earlier in this step.
    if (time === this.livedAt) return;
    if (time < this.restsUntil) this.resting = true;
    else this.liveOn(this.resting ? time - this.livedAt : delta, time);
  }

  /** Makes up for the steps it was passed over in. Before anything about it is changed, it has to be woken. */
  wake(): this {
    const time = this.engine?.time ?? 0;
    if (this.resting) this.liveOn(time - this.livedAt, time);
    this.restsUntil = 0;
    return this;
  }

  /** Where it is by now, also while it rests. */
  get whereabouts(): { readonly x: number; readonly y: number } {
    const { translation, course, engine, livedAt } = this;
    if (!this.resting || !engine) return translation;
    const seconds = (engine.time - livedAt) / 1000;
    return { x: translation.x + course.x * seconds, y: translation.y + course.y * seconds };
  }

  private liveOn(delta: number, time: number): void {
    this.resting = false;
    this.livedAt = time;
    super.live(delta, time);
    const { idle } = this;
    this.course = idle ?? STILL;
    this.restsUntil = idle ? Math.floor(time + Math.min(idle.lasts ?? Infinity, LONGEST_REST)) : 0;
  }

  abstract streamCreateData(): Value;
  abstract streamSectionData(section: string): string;

  /** Where it stands, in tiles and parts of them. */
  get place(): { x: number; y: number } {
    const { width, height } = this.ground.tile;
    const { x, y } = this.whereabouts;
    return { x: x / width, y: y / height };
  }
}

export const FULL_POINTS = 100;
const FULL = String(FULL_POINTS);

/** Points travel as text with no more digits than anybody sees. Asked for in each step, and mostly full. */
export const points = (value: number): string =>
  value === FULL_POINTS ? FULL : String(Math.round(value * 100) / 100);
