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
export function takePointer(client: Client, stage: FlatStage, tool: FloorTool): End {
  const under = () => tileUnderPointer(client, stage);
  return client.pointer.add<FloorTool>('handles', {
    find: () => tool,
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
