import type { Vector } from '../engine/core';

/** Where somebody stands in a 3D room, which way they face, and in which of its spaces. */
export interface Standing extends Readonly<Vector> {
  yaw: number;
  space: string;
  /** A shell stands around their page, which tells and shows places by presence. */
  hasShell: boolean;
}

/** In centimetres and hundredths of a radian: x, y, z and yaw, whether there is a shell, a slash, and the space. */
const WRITTEN = /^(-?\d{1,7}),(-?\d{1,7}),(-?\d{1,7}),(-?\d{1,5}),([01])\/([^¬]{0,100})$/;

export const writeStanding = ({ x, y, z, yaw, space, hasShell }: Standing): string =>
  `${[x, y, z, yaw].map((value) => Math.round(value * 100)).join()},${Number(hasShell)}/${space}`;

/** Undefined for what isn't written so. */
export function readStanding(text: string): Standing | undefined {
  const found = WRITTEN.exec(text);
  if (!found) return undefined;
  const [x, y, z, yaw] = found.slice(1, 5).map((part) => Number(part) / 100) as [
    number,
    number,
    number,
    number,
  ];
  return { x, y, z, yaw, hasShell: found[5] === '1', space: found[6]! };
}
