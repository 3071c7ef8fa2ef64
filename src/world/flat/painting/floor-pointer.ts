import type { Tile } from '../../../engine/core';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';
import type { Gesture } from '../../client/pointer';
import type { FlatStage } from '../stage';
import { tileUnderPointer } from '../under-pointer';

type Keys = Pick<Gesture, 'altKey' | 'shiftKey'>;

export interface FloorTool {
  press(tile: Tile, keys: Keys): void;
  /** The pressed pointer has come to another tile. */
  drag?(tile: Tile): void;
  release?(tile: Tile, keys: Keys): void;
}

/** Gives a tool the pointer on the floor, whatever stands there. */
export const takePointer = (client: Client, stage: FlatStage, tool: FloorTool): End =>
  take(client, stage, tool, () => true);

/** The same for presses with Shift or Alt: with all others one goes on walking. */
export const takeKeyedPointer = (client: Client, stage: FlatStage, tool: FloorTool): End =>
  take(client, stage, tool, ({ altKey, shiftKey }) => altKey || shiftKey);

function take(client: Client, stage: FlatStage, tool: FloorTool, isMeant: (keys: Keys) => boolean): End {
  const under = () => tileUnderPointer(client, stage);
  return client.pointer.add<FloorTool>('handles', {
    find: (keys) => (isMeant(keys) ? tool : undefined),
    cursor: '',
    press(_tool, keys) {
      let last = under();
      tool.press(last, keys);
      return {
        move() {
          const tile = under();
          if (tile.x === last.x && tile.y === last.y) return;
          last = tile;
          tool.drag?.(tile);
        },
        release: (gesture) => tool.release?.(under(), gesture),
      };
    },
  });
}
