import type { Client } from '../client/client';

/** Metres around the middle of the room. */
const AROUND = 5;
const somewhere = () => Math.floor((2 * AROUND + 1) * Math.random()) - AROUND;

/** Puts a made-up person into the room, seen on this page alone: whoever builds rooms sees how people look in them. */
export function createOtherUsers({ people, room, ground, pose }: Client): void {
  const uid = '-2';
  const [x, y] = [somewhere(), somewhere()];
  const z = ground.under(x, y, pose.at.z)?.z ?? 0;
  people.leave(uid);
  people.meet(
    { uid, full_name: 'usuario2' },
    { uid, x, y, z, sp: room.defaultSpace ?? 0, o: Math.random() * 3.14 },
  );
}
