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
  /** Stands on a tile at once. */
  putOn(tile: Tile): void;
  end?: End;
}
