import { toScreen, vector, type Rectangle } from '../../../engine/core';

/** The part of the screen plane that an area of the ground takes up, all in scene units. */
export function seenArea({ x, y, width, height }: Rectangle, isometric: boolean): Rectangle {
  const seen = (column: number, line: number) => toScreen(vector(column, line), isometric, vector());
  const left = seen(x, y + height).x;
  const top = seen(x, y).y;
  return {
    x: left,
    y: top,
    width: seen(x + width, y).x - left,
    height: seen(x + width, y + height).y - top,
  };
}

/** The smallest rectangle around all. */
export function around(areas: readonly Rectangle[]): Rectangle | undefined {
  if (!areas.length) return undefined;
  const x = Math.min(...areas.map((area) => area.x));
  const y = Math.min(...areas.map((area) => area.y));
  return {
    x,
    y,
    width: Math.max(...areas.map((area) => area.x + area.width)) - x,
    height: Math.max(...areas.map((area) => area.y + area.height)) - y,
  };
}
