import type { Placement } from '../../bridge/from-world';
import type { ItemDocument } from '../../model/item';
import type { Vector } from '../../engine/core';
import { isTyping } from '../../engine/render';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { hasRoom } from './open-floor';

/** Pixels. */
const APART = 24;

/** A thing as it would stand where the user points. */
export interface Preview {
  /** Goes there, and says where that is; nowhere when the user points at nothing to stand on. */
  follow(): Placement | undefined;
  /** Where it stands when it is put at a place, if not exactly there. */
  fit?(place: Vector): Vector;
  /** Fingers don't point before they tap. */
  show(isSeen: boolean): void;
  turn(): void;
  remove(): void;
}

/** Lets the user put things into the room, one click each. How they look and where they stand is the room's matter. */
export function placeByPointer(client: Client, preview: (thing: ItemDocument) => Preview): End {
  let tool: { preview: Preview; end: End } | undefined;
  const putAway = () => {
    tool?.end();
    tool = undefined;
  };
  const ends = [
    client.inbox.take('placeThing', (_client, { thing }) => {
      putAway();
      if (thing) tool = take(client, preview(thing));
    }),
    client.inbox.take('turnPlaced', () => tool?.preview.turn()),
    client.inbox.take('putPlaced', ({ visit, pose }, { positions, width }) => {
      if (!tool) return;
      // Between four walls there is always the place where the user stands.
      const { x, y, z } = positions.find((one) => hasRoom(client, one, width)) ?? pose.at;
      const { preview } = tool;
      const position = preview.fit?.({ x, y, z }) ?? { x, y, z };
      const place = { space: visit.mySpace, ...preview.follow(), position };
      client.postMessage('thingPlaced', { place });
    }),
    putAway,
  ];
  return () => ends.forEach((end) => end());
}

function take(client: Client, preview: Preview) {
  const { engine, pointer } = client;
  const { pointer: at } = engine.input;
  let points = false;
  /** Where the last one was put: the next one shows once the pointer goes on. */
  let put = { x: NaN, y: NaN };
  preview.show(false);
  const stepped = engine.on('stepped', () => {
    if (points) preview.show(!(Math.hypot(at.x - put.x, at.y - put.y) < APART) && !!preview.follow());
  });
  const leave = pointer.add<Preview>('handles', {
    find: ({ by }) => {
      points = by !== 'finger';
      return preview;
    },
    cursor: 'copy',
    click() {
      const place = preview.follow();
      if (!place) return;
      client.postMessage('thingPlaced', { place });
      put = { x: at.x, y: at.y };
    },
  });
  const press = (event: KeyboardEvent) => {
    if (isTyping(event) || event.ctrlKey || event.metaKey) return;
    if (event.code === 'KeyR') preview.turn();
    else if (event.code === 'Escape') client.postMessage('thingPlaced', {});
    else return;
    event.stopImmediatePropagation();
    event.preventDefault();
  };
  // Before the page's own keys.
  window.addEventListener('keydown', press, { capture: true });
  const end = () => {
    engine.off(stepped);
    leave();
    window.removeEventListener('keydown', press, { capture: true });
    preview.remove();
  };
  return { preview, end };
}
