/*
 * Takes a `Walk` on a real ground through sitting down, a repeated click and the loss of the
 * chair, with a stub for the client.
 */
import { Mesh, PlaneGeometry } from 'three';
import { expect, test } from 'vitest';
import type { ThingPose } from '../actions/moves/pose';
import { pose as show } from '../actions/moves/pose';
import type { Client } from '../client/client';
import { Pose } from '../client/pose';
import { BaseItem } from '../items/base-item';
import type { RoomModels } from '../items/room-models';
import { WalkableGround } from '../rooms/walkable';
import { Walk } from './walk';

test('one sits where an action has taken a chair, stays there at a second click, and stands up when it moves on', () => {
  const ground = new WalkableGround();
  ground.add([new Mesh(new PlaneGeometry(40, 40))], []);
  const client = {
    ...{ ground, pose: new Pose(), visit: {}, people: { all: [] } },
    editing: {},
  } as unknown as Client;
  const walk = new Walk(client);
  const chair = new BaseItem(client, {} as RoomModels, {
    objectId: 'chair',
    triggers: { onClick: [{ kind: 'sittable', param: {} }] },
    position: { x: 9, y: 9, z: 0 },
  });
  const take = (x: number) =>
    show(client, chair, {
      place: { x, y: 0, z: 0 },
      turn: { x: 0, y: 0, z: 0 },
      size: { x: 1, y: 1, z: 1 },
    } as ThingPose);
  take(3);
  const seat = ground.seats[0]!;
  walk.move(seat, seat);
  // Ten seconds at 1.6 metres a second allow 16 metres, ample for a chair at x = 3.
  for (let steps = 0; steps < 100; steps++) walk.step(0.1);
  expect([client.pose.clip, client.pose.at.x]).toEqual(['sit', 3]);
  // `move` knows the seat as the one in use and returns before it would stand the user up.
  walk.move(seat, seat);
  walk.step(0.1);
  expect([client.pose.clip, client.pose.at.x]).toEqual(['sit', 3]);
  take(5);
  // Without keys or a way this ends in `halt`, which finds no seat at the old place any more and
  // stands the user up.
  walk.step(0.1);
  expect(client.pose.clip).toBe('stop');
});
