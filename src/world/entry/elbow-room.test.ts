/*
 * Lets a second person come to the spot where the user stands, through a real People and a made-up
 * pose and ground, and looks whether keepElbowRoom moves the user.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PositionDocument } from '../../model/position';
import type { Client } from '../client/client';
import { People } from '../client/people';
import { keepElbowRoom } from './elbow-room';

// The timer in keepElbowRoom is set and cleared through window.
beforeEach(() => void vi.stubGlobal('window', globalThis));
afterEach(() => void vi.unstubAllGlobals());

const door = { x: 0, y: 14, z: 0 };
const at = (place: Partial<PositionDocument>) => ({ uid: 'bia', ...door, ...place }) as PositionDocument;

test.each([
  ['who is told of with their place', (people: People) => people.meet({ uid: 'bia' }, at({})), true],
  [
    'whose place is told later',
    (people: People) => {
      // Without a position she counts as unplaced, so her first move is taken as an arrival.
      people.meet({ uid: 'bia' });
      people.move(at({}));
    },
    true,
  ],
  [
    'who only passes by',
    (people: People) => {
      // Her place is known from the start, and a move without f is then ignored.
      people.meet({ uid: 'bia' }, at({ x: 5 }));
      people.move(at({}));
    },
    false,
  ],
])('a newcomer steps aside for somebody on the same spot %s', (_who, comes, steps) => {
  const people = new People();
  people.uid = 'ana';
  people.meet({ uid: 'ana' });
  const pose = {
    at: { ...door },
    yaw: 0,
    jump: (x: number, y: number, z: number) => (pose.at = { x, y, z }),
  };
  const ground = { under: () => ({ z: 0 }), clear: (_from: unknown, _way: unknown, far: number) => far };
  const end = keepElbowRoom({ people, pose, ground, uid: 'ana' } as unknown as Client);
  comes(people);
  // A step aside goes 0.9 to the first ring.
  expect(Math.hypot(pose.at.x - door.x, pose.at.y - door.y) > 0.5).toBe(steps);
  end();
});
