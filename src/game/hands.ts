import type { Vector } from '../engine/core';

/** Where somebody's wrists are, in metres from their soles and as if they looked along yaw 0. */
export interface Hands {
  left?: Readonly<Vector>;
  right?: Readonly<Vector>;
}

/** In centimetres: x, y and z of the left one, a slash, and those of the right one. */
const WRITTEN = /^(?:(-?\d{1,3}),(-?\d{1,3}),(-?\d{1,3}))?\/(?:(-?\d{1,3}),(-?\d{1,3}),(-?\d{1,3}))?$/;

const cm = (metres: number) => Math.min(999, Math.max(-999, Math.round(metres * 100)));
const write = (place?: Readonly<Vector>) => (place ? [place.x, place.y, place.z].map(cm).join() : '');

/** Empty for somebody whose hands nobody knows. */
export const writeHands = ({ left, right }: Hands): string =>
  left || right ? `${write(left)}/${write(right)}` : '';

/** Undefined for what isn't written so. */
export function readHands(text: string): Hands | undefined {
  if (!text) return {};
  const found = WRITTEN.exec(text);
  if (!found) return undefined;
  const place = (from: number) => {
    const [x, y, z] = found.slice(from, from + 3).map((part) => Number(part) / 100);
    return found[from] === undefined ? undefined : { x: x!, y: y!, z: z! };
  };
  return { left: place(1), right: place(4) };
}
