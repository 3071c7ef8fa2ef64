import type { Client } from '../../src/world/client/client';

export const uidOf = (i: number) => `bench-${i}`;

/** People in rows on the square, of whom every second walks in a circle. */
export function benchPeople(client: Client, count: number, columns: number) {
  const { people } = client;
  const names = ['leo', 'maya', 'kenji', 'amara', 'malik', 'sofia', 'noor', 'rui', 'ingrid', 'bruno'];
  const avatarUrl = (name: string) =>
    `${client.page.config.storage}${encodeURIComponent(`avatars/people/${name}.glb`)}?alt=media`;
  const walks = (i: number) => i % 2 === 0;
  const place = (i: number, seconds: number) => {
    const angle = walks(i) ? seconds / 2 + i : i;
    const yaw = walks(i) ? angle + Math.PI : Math.PI;
    return {
      uid: uidOf(i),
      x: ((i % columns) - columns / 2) * 1.1 + Math.cos(angle) * 0.8,
      y: 8 - Math.floor(i / columns) * 1.4 + Math.sin(angle) * 0.8,
      z: 0,
      sp: client.visit.mySpace,
      o: yaw,
    };
  };
  const come = (i: number, seconds: number) => {
    const name = names[i % names.length]!;
    const record = {
      uid: uidOf(i),
      full_name: `${name} ${i}`,
      avatarUrl: avatarUrl(name),
      profile_picture: `/assets/people/${name}.jpg`,
    };
    const person = people.meet(record, place(i, seconds));
    if (i % 7 === 1) person.signs.action = 'laughclosed';
  };
  let reported = 0;
  /** Those who walk tell where they are, ten times a second. True when they have. */
  const walk = (time: number) => {
    if (time - reported < 100) return false;
    reported = time;
    for (let i = 0; i < count; i += 1) if (walks(i)) people.move(place(i, time / 1000));
    return true;
  };
  return { come, walk };
}
