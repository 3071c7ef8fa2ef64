import type { Client } from '../../src/world/client/client';

export const uidOf = (i: number) => `bench-${i}`;
export const NAMES = ['leo', 'maya', 'kenji', 'amara', 'malik', 'sofia', 'noor', 'rui', 'ingrid', 'bruno'];
export const avatarOf = (storage: string, name: string) =>
  `${storage}${encodeURIComponent(`avatars/people/${name}.glb`)}?alt=media`;

/** Every second walks in a circle. */
export const walks = (i: number) => i % 2 === 0;

export function placeOf(i: number, seconds: number, columns: number) {
  const angle = walks(i) ? seconds / 2 + i : i;
  return {
    x: ((i % columns) - columns / 2) * 1.1 + Math.cos(angle) * 0.8,
    y: 8 - Math.floor(i / columns) * 1.4 + Math.sin(angle) * 0.8,
    yaw: walks(i) ? angle + Math.PI : Math.PI,
  };
}

/**
 * What the graphics card would get is counted and not drawn: without one, each frame takes seconds. Returns the way
 * back.
 */
export function drawNothing(gl: WebGLRenderingContext | WebGL2RenderingContext): () => void {
  const names = ['drawArrays', 'drawElements', 'drawArraysInstanced', 'drawElementsInstanced'];
  for (const name of names) Object.assign(gl, { [name]: () => undefined });
  return () => {
    for (const name of names) Reflect.deleteProperty(gl, name);
  };
}

/** People in rows on the square. */
export function benchPeople(client: Client, count: number, columns: number) {
  const { people } = client;
  const place = (i: number, seconds: number) => {
    const { x, y, yaw } = placeOf(i, seconds, columns);
    return { uid: uidOf(i), x, y, z: 0, sp: client.visit.mySpace, o: yaw };
  };
  const come = (i: number, seconds: number) => {
    const name = NAMES[i % NAMES.length]!;
    const record = {
      uid: uidOf(i),
      full_name: `${name} ${i}`,
      avatarUrl: avatarOf(client.page.config.storage, name),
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
