import type { Vector } from '../vector';
import type { Value } from './values';

/** Where something stands under its parent. Every entity is a pose of itself. */
export interface Pose {
  readonly translation: Readonly<Vector>;
  readonly rotation: Readonly<Vector>;
  readonly scale: Readonly<Vector>;
}

/** The section every streamed class declares first; its value is the pose and not a text. */
export const TRANSFORM = 'transform';

/** World units a second along x and y. */
export interface Pace {
  readonly x: number;
  readonly y: number;
  /** Milliseconds until it stops or turns; nothing when that isn't known. */
  readonly lasts?: number;
}
export const STILL: Pace = { x: 0, y: 0 };

/** What the server shows of an entity to every page of its room. */
export interface Streamed extends Pose {
  readonly id: string;
  readonly classId: string;
  /** The entity of the page to mount on. */
  readonly parentId: string;
  /** Declared in the same order on the page: values are matched by place. At most 31. */
  readonly streamSections: readonly string[];
  /** How it moves on while nothing happens. Pages walk it on by themselves and hear of it only when it does otherwise. */
  readonly pace?: Pace;
  /** Has only stood or gone on at its pace since the last message, and needn't be looked at. */
  readonly resting?: boolean;
  streamCreateData(): Value;
  /** The section's present value; an empty text means that it has none. */
  streamSectionData(section: string): string;
}

/** The page's side of an announcement. */
export interface Announced extends Pose {
  classId: string;
  id: string;
  parentId: string;
  createData: Value;
}
