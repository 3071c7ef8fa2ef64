import { buildArrow } from './arrow';
import { buildWater } from './water';

/** Parts of the 3D world that belong to no place. */
export async function buildWorldParts(): Promise<void> {
  await buildArrow();
  await buildWater();
}
