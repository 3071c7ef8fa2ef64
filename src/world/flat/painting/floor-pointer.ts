import type { Tile } from '../../../engine/core';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';
import type { FlatStage } from '../stage';
import { tileUnderPointer } from '../under-pointer';

export interface FloorTool {
  press(tile: Tile, keys: Pick<PointerEvent, 'altKey' | 'shiftKey'>): void;
  /** The pressed pointer has come to another tile. */
  drag?(tile: Tile): void;
  release?(tile: Tile, keys: Pick<PointerEvent, 'altKey' | 'shiftKey'>): void;
}

/** Gives a tool the pointer on the floor, whatever stands there. */
export function takePointer(client: Client, stage: FlatStage, tool: FloorTool): End {
  const { canvas } = client.display;
  const listening = new AbortController();
  const { signal } = listening;
  let last: Tile | undefined;
  const under = () => tileUnderPointer(client, stage);
  const press = (event: PointerEvent) => {
    if (event.button !== 0) return;
    last = under();
    tool.press(last, event);
  };
  const move = () => {
    const tile = last && under();
    if (!last || !tile || (tile.x === last.x && tile.y === last.y)) return;
    last = tile;
    tool.drag?.(tile);
  };
  const release = (event: PointerEvent) => {
    if (!last) return;
    last = undefined;
    tool.release?.(under(), event);
  };
  canvas.addEventListener('pointerdown', press, { signal });
  canvas.addEventListener('pointermove', move, { signal });
  window.addEventListener('pointerup', release, { signal });
  return () => listening.abort();
}
