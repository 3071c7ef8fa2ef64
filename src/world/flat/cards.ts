import type { Box } from '../characters/labels/layout';
import type { Client } from '../client/client';
import type { FlatStage } from './stage';

/** Where the texts over things are in the view, as they were drawn last: in its pixels, from its middle and upwards. */
export function cardsSeen({ display }: Client, { view }: FlatStage): Box[] {
  const { translation: at, scale } = view.camera;
  const zoom = scale.x;
  const boxes: Box[] = [];
  for (const one of display.quads.painted) {
    if (!one.visible || one.onScreen || one.viewport !== view || one.paint.kind !== 'text') continue;
    boxes.push({
      x: (one.x + one.left - at.x) * zoom,
      y: (at.y - one.y + one.bottom) * zoom,
      width: one.width * zoom,
      height: one.height * zoom,
    });
  }
  return boxes;
}
