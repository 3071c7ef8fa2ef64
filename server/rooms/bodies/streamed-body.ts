import { Entity } from '../../../src/engine/core/entity';
import type { Streamed } from '../../../src/engine/core/network/streamed';
import type { Value } from '../../../src/engine/core/network/values';
import type { Ground } from '../ground';

let made = 0;

/** Something that lives in a room on the server and is shown on its pages. */
export abstract class StreamedBody extends Entity implements Streamed {
  /** The pose shown, such as "SE", "PSE", "sitSE" or "stop". */
  direction = 'stop';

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

  abstract streamCreateData(): Value;
  abstract streamSectionData(section: string): string;

  /** Where it stands, in tiles and parts of them. */
  get place(): { x: number; y: number } {
    const { width, height } = this.ground.tile;
    return { x: this.translation.x / width, y: this.translation.y / height };
  }
}

export const FULL_POINTS = 100;
const FULL = String(FULL_POINTS);

/** Points travel as text with no more digits than anybody sees. Asked for in each step, and mostly full. */
export const points = (value: number): string =>
  value === FULL_POINTS ? FULL : String(Math.round(value * 100) / 100);
