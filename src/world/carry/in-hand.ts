import type { Vector } from '../../engine/core';
import type { Client } from '../client/client';
import { walkAnd } from '../client/legs';
import type { End } from '../client/part';
import { isForLooking } from '../control/look-around';
import { ItemEntity } from '../items/item-entity';
import { thingUnderPointer } from '../items/thing-under-pointer';
import { showWay } from './arrow';
import type { Carried } from './carried';
import { ownBody, spotOn } from './on-body';
import { putDown, type Belongs } from './put-down';
import { alongRay, ARMS, distanceAlongRay, pointedAt } from './surface';

/** One walks on the floor by clicking it, unless it is the floor before one's feet. */
const FEET = 1.2;
const FLOOR = 0.3;
/** What is let go stands so far before the hand, or as near as a wall has it: in metres. */
const AHEAD = 0.6;
const WALL = 0.2;

/** The thing goes where the user goes, until they click where it is to stand. */
export function takeInHand(client: Client, carried: Carried, belongs: Belongs, landed: () => void): void {
  const { hands, engine, pointer, pose } = client;
  const { rx, ry, rz } = carried.thing.placeNow;
  const grip = { at: 'hand', x: 0, y: 0, z: 0, rx: -rx, ry: -ry, rz: -rz - pose.yaw, size: 0 } as const;
  hands.drop();
  const follow = () => {
    if (carried.isOver) return end();
    carried.wear(grip);
  };
  const looksOnly = isForLooking(client.room);
  const put = (point: Vector) => {
    carried.moveTo(point);
    end();
    if (putDown(client, carried, belongs)) landed();
  };
  const hideWay = showWay(client, belongs);
  const stepped = engine.on('stepped', follow);
  const leave = pointer.add<Vector>('held', {
    ignoresRest: true,
    find() {
      // Whatever else is useful keeps its click, but for what the thing belongs on.
      const under = thingUnderPointer(client);
      if (under && !belongs.itens.includes(under.objectId)) return undefined;
      return looksOnly ? placeInSight(client, carried) : placeFor(client, carried);
    },
    click(point) {
      if (looksOnly || isNear(client, point)) return put(point);
      walkAnd(client, point, () => !carried.isOver && isNear(client, point) && put(point));
    },
  });
  const end: End = () => {
    engine.off(stepped);
    hideWay();
    leave();
    if (hands.held === carried.thing) hands.hold(undefined);
  };
  hands.hold(carried.thing, () => put(beforeHand(client, carried.thing)));
}

/** Where something lands that is let go: before the user, and in a picture where one sees it. */
export function beforeHand(client: Client, { place }: ItemEntity): Vector {
  if (isForLooking(client.room)) return place;
  const { x, y, z } = spotOn(ownBody(client), 'hand', { x: 0, y: 0, z: 0 });
  const { yaw } = client.pose;
  const way = { x: Math.sin(yaw), y: -Math.cos(yaw), z: 0 };
  const far = Math.max(0, Math.min(AHEAD, client.ground.clear({ x, y, z }, way, AHEAD + WALL) - WALL));
  return { x: x + far * way.x, y: y + far * way.y, z };
}

const isNear = ({ pose: { at } }: Client, { x, y }: Vector) => Math.hypot(x - at.x, y - at.y) < ARMS;

/** As far off as it is already. The ways to other pictures keep their click. */
function placeInSight(client: Client, { thing }: Carried): Vector | undefined {
  const { pick } = client.display.picker;
  const isWay = pick && !(pick.entity instanceof ItemEntity);
  return isWay ? undefined : alongRay(client, distanceAlongRay(client, thing));
}

/** Tables and shelves wherever they are, and the floor before one's feet. */
function placeFor(client: Client, { thing }: Carried): Vector | undefined {
  const point = pointedAt(client, thing);
  if (!point) return undefined;
  const { at } = client.pose;
  const floor = client.ground.under(point.x, point.y, at.z)?.z ?? at.z;
  const isFloor = point.z - floor < FLOOR;
  return isFloor && Math.hypot(point.x - at.x, point.y - at.y) > FEET ? undefined : point;
}
