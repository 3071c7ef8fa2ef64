import { isTyping } from '../../engine/render';
import type { GridTile } from '../../model/room';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { PaintedFloor } from './floor';
import type { Painter } from './painter';

/** A pointer of its own: the mouse is the first one. */
const POINTER = 99;
/** As one sees it. A little clockwise, so that each key has its way also where the tiles stand on their corners. */
const WAYS: Partial<Record<string, readonly [right: number, up: number]>> = {
  ArrowUp: [0.1, 1],
  ArrowDown: [-0.1, -1],
  ArrowLeft: [-1, 0.1],
  ArrowRight: [1, -0.1],
};
const NEIGHBOURS = [[0, -1], [0, 1], [-1, 0], [1, 0]] as const; // prettier-ignore

/**
 * For whoever can't point at the floor: arrow keys lead the pointer from tile to tile, and Space paints. A rectangle
 * takes Space at either corner.
 */
export function pointByKeys({ display }: Client, floor: PaintedFloor, painter: Painter): End {
  const { canvas } = display;
  let at: GridTile | undefined;
  let holds = false;

  const send = (type: string) => {
    const { left, top, width, height } = canvas.getBoundingClientRect();
    const { x, y } = floor.seen(at!);
    const place = { clientX: left + ((x + 1) / 2) * width, clientY: top + ((1 - y) / 2) * height };
    canvas.dispatchEvent(new PointerEvent(type, { ...place, pointerId: POINTER, bubbles: true }));
  };
  const go = (from: GridTile, [right, up]: readonly [number, number]) => {
    const start = floor.seen(from);
    const around = NEIGHBOURS.map(([x, y]) => {
      const tile = { x: from.x + x, y: from.y + y };
      const seen = floor.seen(tile);
      const [aside, above] = [seen.x - start.x, seen.y - start.y];
      const isInView = Math.max(Math.abs(seen.x), Math.abs(seen.y)) < 1;
      return { tile, isInView, fits: (aside * right + above * up) / Math.hypot(aside, above) };
    });
    const next = around.reduce((best, one) => (one.fits > best.fits ? one : best));
    if (next.isInView) at = next.tile;
  };
  const paint = () => {
    if (!holds) send('pointerdown');
    holds = !holds && painter.tool === 'box';
    if (!holds) send('pointerup');
  };
  const press = (event: KeyboardEvent) => {
    const { code, ctrlKey, metaKey, repeat } = event;
    const way = WAYS[code];
    if (painter.tool === 'walk' || isTyping(event) || ctrlKey || metaKey || (!way && code !== 'Space'))
      return;
    // Before the keys that walk.
    event.preventDefault();
    event.stopImmediatePropagation();
    // The first press shows where one is.
    if (!at) at = floor.here();
    else if (way) go(at, way);
    send('pointermove');
    if (!way && !repeat) paint();
  };
  window.addEventListener('keydown', press, { capture: true });
  return () => {
    window.removeEventListener('keydown', press, { capture: true });
    if (holds) send('pointerup');
  };
}
