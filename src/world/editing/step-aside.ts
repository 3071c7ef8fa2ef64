import { Box3, Vector3, type Object3D } from 'three';
import { hasLook } from '../../model/item';
import { pointOf } from '../../model/spacial';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { ItemEntity } from '../items/item-entity';
import { storePlace } from './held-thing';
import { isOpen, WAIST } from './open-floor';

/** Metres by which it looks for a free place to the side, and how far. */
const STEP = 0.25;
const FAR = 15;
/** A carpet, or a table that it touches, is in nobody's way. */
const TOUCH = 0.05;
/** Half of what the user takes up. */
const BODY = 0.4;

/**
 * How large something new is shows once it is given its look. Then it goes aside, before the user, until it stands in no
 * other thing.
 */
export function stepAside(client: Client, objectId: string): End {
  const record = client.things.find(objectId)?.dbObject;
  if (!record || hasLook(record)) return () => undefined;
  const { x, y } = pointOf(record.position);
  const stepped = client.engine.on('stepped', () => {
    const thing = client.things.find(objectId);
    if (!thing?.model()) return;
    client.engine.off(stepped);
    // The user has put it where they want it.
    if (thing.place.x === x && thing.place.y === y) goAside(client, thing);
  });
  return () => client.engine.off(stepped);
}

function goAside(client: Client, thing: ItemEntity): void {
  const by = wayOut(boxOf(thing), inTheWay(client, thing), sideOf(client, thing), (by) =>
    isOpen(client, { x: thing.place.x + by.x, y: thing.place.y + by.y }),
  );
  if (!by?.lengthSq()) return;
  const { x, y, z } = thing.place;
  client.things.move(thing.objectId, { position: { x: x + by.x, y: y + by.y, z } });
  storePlace(client, thing, true);
}

const boxOf = (thing: ItemEntity) => new Box3().setFromObject(thing.model() as Object3D);

/** The shortest way along a line, to either side, on which a box comes to stand in no other; none if there is none. */
export function wayOut(
  box: Box3,
  others: readonly Box3[],
  side: Vector3,
  isOpen: (by: Vector3) => boolean = () => true,
): Vector3 | undefined {
  const solid = box.clone();
  solid.min.z = Math.min(solid.min.z + TOUCH, solid.max.z);
  for (let far = 0; far <= FAR; far += STEP)
    for (const way of far ? [far, -far] : [0]) {
      const by = side.clone().multiplyScalar(way);
      const there = solid.clone().translate(by);
      if (!others.some((other) => other.intersectsBox(there)) && isOpen(by)) return by;
    }
  return undefined;
}

function inTheWay(client: Client, thing: ItemEntity): Box3[] {
  const { x, y, z } = client.pose.at;
  const user = new Box3(new Vector3(x - BODY, y - BODY, z), new Vector3(x + BODY, y + BODY, z + 2 * WAIST));
  const things = [...client.things.all]
    .filter((other) => other !== thing && !other.hidden && other.model())
    .map(boxOf)
    // The user is in it themselves: under a roof, or on a stage.
    .filter((box) => !box.intersectsBox(user));
  return [user, ...things];
}

/** Across the user's view, first to the side on which it stands. */
function sideOf({ pose, view }: Client, { place }: ItemEntity): Vector3 {
  const side = new Vector3(Math.cos(view.cameraAngleX), Math.sin(view.cameraAngleX), 0);
  const isOther = side.dot(new Vector3(place.x - pose.at.x, place.y - pose.at.y, 0)) < 0;
  return isOther ? side.negate() : side;
}
