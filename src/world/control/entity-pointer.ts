import type { Entity } from '../../engine/core';
import { covers } from '../../engine/render/quads/cover';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { Pointable, PointerLayer } from '../client/pointer';

/**
 * Makes an entity something to point at, with all that hangs on it, be it a 3D object, a picture or a text:
 * `onEntity(client, 'panel', button, { click: () => close() })`. It ends with the entity.
 */
export function onEntity<T extends Entity>(
  client: Client,
  layer: PointerLayer,
  entity: T,
  acts: Omit<Pointable<T>, 'find'>,
): End {
  const { display, pointer } = client;
  display.picker.add(entity);
  const end = pointer.add<T>(layer, { ...acts, find: () => (isUnder(client, entity) ? entity : undefined) });
  entity.keep(end);
  return end;
}

function isUnder({ display, engine, flat }: Client, entity: Entity): boolean {
  if (!entity.engine) return false;
  const belongs = (one: Entity | null): boolean => one === entity || (one !== null && belongs(one.parent));
  const { clipX, clipY } = engine.input.pointer;
  const { picker, quads, options } = display;
  const viewport = flat?.view ?? engine.viewports[0];
  // A hand's ray meets 3D objects only.
  const painted = picker.hand ? [] : quads.painted;
  const isPainted = painted.some(
    (one) =>
      one.visible &&
      one.viewport === viewport &&
      belongs(one.entity) &&
      covers(one, viewport, clipX, clipY, options.flipY),
  );
  return isPainted || (!flat && belongs(picker.pick?.entity ?? null));
}
