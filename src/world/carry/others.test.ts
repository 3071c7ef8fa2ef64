/*
 * Plays two users' pages in one process and checks that a cup which one of them carries, lets go
 * or wears is shown rightly to the other. What Ana's page posts about held things goes straight
 * into Ben's `OthersHands`, with no server between. Fake timers drive the waiting, and Ben's cup
 * moves on when `follow` steps it, so a test first lets time pass and then follows.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Emitter } from '../../engine/core';
import type { FromWorldMessage } from '../../bridge/messages';
import type { ItemDocument } from '../../model/item';
import type { DeliveredRoom } from '../../model/room';
import type { GrabRun } from '../actions/grab';
import type { Client } from '../client/client';
import { Hands } from '../client/hands';
import { People } from '../client/people';
import { Pose } from '../client/pose';
import { Things } from '../client/things';
import { PresentRoom } from '../client/visit';
import { yawTo } from '../control/yaw';
import { BaseItem } from '../items/base-item';
import type { RoomModels } from '../items/room-models';
import { Carried } from './carried';
import { OthersHands } from './others';
import { placeless } from './take-up';
import { wearing } from './wear';

// The code under test calls `window.setTimeout`, so `window` has to be there, with timers that the
// tests can wind on.
beforeEach(() => {
  vi.stubGlobal('window', globalThis);
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const CUP = { objectId: 'cup', position: { x: 0, y: -4, z: 1 }, space: 0 } satisfies ItemDocument;

/** Somebody's page in a room of pictures. What it says of things in hands, `tell` hears. */
function page(uid: string, tell: (message: FromWorldMessage<'holdThing'>) => void = () => undefined) {
  const visit = new PresentRoom();
  visit.room = { id: '1', backgroundPhoto: [{}, {}], userItens: [] } as unknown as DeliveredRoom;
  const things = new Things(visit);
  const pose = new Pose();
  const eyes = { translation: { x: 0, y: 0, z: 1 }, looking: { x: 0, y: -1, z: 1 }, driven: false };
  const client = {
    ...{ uid, visit, things, pose, room: visit.room, people: new People(), hands: new Hands() },
    ...{ vp1: { camera: eyes }, engine: new Emitter() },
    // Other kinds of message are dropped here.
    postMessage: (kind: string, message: FromWorldMessage<'holdThing'>) =>
      kind === 'holdThing' && tell(message),
  } as unknown as Client;
  things.show({ make: (record) => new BaseItem(client, {} as RoomModels, record) });
  things.put(CUP);
  return { client, eyes, cup: things.find('cup')! };
}

/**
 * A message without a place means that Ana has let go, and `take` hears it as undefined.
 */
function anaAndBen() {
  const ben = page('ben');
  const others = new OthersHands(ben.client);
  const ana = page('ana', ({ objectId, place }) => others.take(objectId, place && { uid: 'ana', ...place }));
  // Sixty steps of 0.05 seconds. Each covers 1 - exp(-0.6), about 45 percent of the way left, so
  // in the end the cup is as good as there.
  const follow = () => {
    for (let picture = 0; picture < 60; picture += 1) others.step(0.05);
  };
  return { ana, ben, follow, others };
}

const IN_HAND = { at: 'hand', x: 0, y: 0, z: 0, rx: 0, ry: 0, rz: 0, size: 0 } as const;

// Taken again after 500 ms, within the 1500 that Ben's page waits for a record. `take` must call
// that wait off, or its timer would end the hold during the 3000 ms that follow and the cup would
// no longer be lifted.
test('what is put down and taken again goes on with its bearer for everybody', () => {
  const { ana, ben, follow } = anaAndBen();
  new Carried(ana.client, ana.cup, () => undefined).keep();
  vi.advanceTimersByTime(500);
  const again = new Carried(ana.client, ana.cup, () => undefined);
  again.moveTo({ x: 3 });
  vi.advanceTimersByTime(3000);
  follow();
  expect(ben.cup.place.x).toBeCloseTo(3);
  expect(ben.cup.isLifted).toBe(true);
});

// No record of the new place has come yet, so Ben's page is still waiting. `keep` ends that wait,
// and puts the cup back where it was last seen, at 3 rather than at its old 0.
test('whoever takes what somebody else has just put down takes it from there', () => {
  const { ana, ben, follow, others } = anaAndBen();
  const carried = new Carried(ana.client, ana.cup, () => undefined);
  carried.moveTo({ x: 3 });
  vi.advanceTimersByTime(200);
  follow();
  carried.keep();
  expect(others.keep('cup')).toBe(false);
  expect(ben.cup.place.x).toBeCloseTo(3);
});

// The cup starts 4 metres from the eyes, towards -y. When Ana looks along +x it has to be 4 metres
// off that way, a yaw of a quarter turn, on both pages.
test('in a picture it stays as far off as it was, where its bearer looks and in the picture they are in', () => {
  const { ana, ben, follow } = anaAndBen();
  const carried = new Carried(ana.client, ana.cup, () => undefined);
  carried.wear(IN_HAND);
  vi.advanceTimersByTime(200);
  Object.assign(ana.eyes, { looking: { x: 1, y: 0, z: 1 } });
  ana.client.visit.mySpace = 1;
  carried.wear(IN_HAND);
  follow();
  for (const { cup } of [ana, ben]) {
    expect(Math.hypot(cup.place.x, cup.place.y)).toBeCloseTo(4);
    expect(yawTo({ x: 0, y: 0 }, cup.place)).toBeCloseTo(Math.PI / 2);
    expect(cup.space).toBe(1);
  }
});

test('what somebody wears is seen with them, and not before they are', () => {
  const { ben, follow, others } = anaAndBen();
  const { people, visit } = ben.client;
  const ana = people.meet({ uid: 'ana' });
  const { x, y, z } = CUP.position;
  others.take('cup', { uid: 'ana', x, y, z, rx: 0, ry: 0, rz: 0, space: 0, grip: IN_HAND });
  follow();
  expect(ben.cup.space).not.toBe(visit.mySpace);
  // Until `seenAt` is set the cup is kept in a space that no user is in. The next step brings it
  // into the space told with it.
  ana.seenAt = { x: 5, y: 5 };
  follow();
  expect(ben.cup.space).toBe(visit.mySpace);
});

// The cup's record says space 0, and Ana goes to space 1 before taking it off: 1 means it stays
// with her, 0 that it went home.
test.each([
  ['out of the bag lies where its bearer takes it off', true, 1],
  ['from the room goes back to its place', false, 0],
])('what came %s', (_what, isOutOfBag, space) => {
  const { client, cup } = page('ana');
  if (isOutOfBag) placeless.add(cup);
  wearing({ client, target: cup } as unknown as GrabRun, 'hand');
  client.visit.mySpace = 1;
  client.hands.takeOff(cup);
  expect(cup.space).toBe(space);
});
