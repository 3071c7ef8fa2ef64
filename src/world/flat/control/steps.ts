import type { Tile, Vector } from '../../../engine/core';
import type { Controls } from '../../../game/controls';
import type { End } from '../../client/part';

/** Whoever moves the own user over the tiles: the game server, or the page itself where there is none. */
export interface Steps {
  /** In scene units. */
  readonly place: Readonly<Vector>;
  /** "SE" walks that way, "PSE" stands, "sitSE" sits. */
  readonly direction: string;
  /** Walks to a tile, and takes the pose there if one is named. */
  walkTo(tile: Tile, options: { seat?: string; runs: boolean }): void;
  /** These direction keys are held now. */
  steer(controls: Controls, runs: boolean): void;
  /** Is at a place at once, in tiles and parts of them, and sits if that is a seat. */
  putAt(place: Pick<Vector, 'x' | 'y'>, seat?: string): void;
  end?: End;
}
