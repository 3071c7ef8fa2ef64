import type { Client } from '../client/client';
import type { Thing } from './kinds';
import type { RoomItems } from './room-items';
import { use } from './use';

/** Milliseconds between two looks at what lies under the pointer. */
const EVERY = 90;
/** A thing is hidden by a wall this much nearer than it. */
const THICKNESS = 0.6;

/** Shows what a thing is when the pointer rests on it, and uses it on a click. */
export function pointAtThings(client: Client, items: RoomItems): () => void {
  const { engine, display, clickers } = client;
  const tag = document.createElement('div');
  tag.className = 'thingName';
  document.body.append(tag);
  let lookedAt = 0;
  // Where the pointer begins nobody has pointed yet.
  let looked = '0 0';

  const show = (thing: Thing | undefined) => {
    const { x, y } = engine.input.pointer;
    display.canvas.style.cursor = thing ? 'pointer' : '';
    tag.textContent = thing?.name ?? '';
    tag.style.translate = `${x}px ${y}px`;
  };
  const hovers = matchMedia('(hover: hover)').matches;
  const stepped = engine.on('stepped', (_delta, time) => {
    const { x, y } = engine.input.pointer;
    const place = `${x} ${y}`;
    if (!hovers || time - lookedAt < EVERY || place === looked || client.view.cameraMove) return;
    lookedAt = time;
    looked = place;
    show(thingUnderPointer(client, items));
  });
  const click = () => {
    const thing = thingUnderPointer(client, items);
    if (thing) use(client, thing);
    return thing !== undefined;
  };
  clickers.push(click);
  return () => {
    engine.off(stepped);
    clickers.splice(clickers.indexOf(click), 1);
    show(undefined);
    tag.remove();
  };
}

/** The nearest thing that does something and that nothing hides. */
function thingUnderPointer({ display, ground }: Client, { instancedItens }: RoomItems): Thing | undefined {
  const { picker } = display;
  const { pick } = picker;
  const thing = pick && [...instancedItens.values()].find((one) => one === pick.entity);
  if (!thing?.isUseful) return undefined;
  const { origin, direction } = picker.raycaster.ray;
  const far = pick!.hit.distance;
  return ground.clear(origin, direction, far) > far - THICKNESS ? thing : undefined;
}
