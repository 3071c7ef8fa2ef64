import { covers, type RoomRecord } from '../../model/room';

const FAINT = 0.2;

/** Some rooms have zones in which people are hardly seen, and others that leave them as they were. Places are in tiles. */
export function opacityAt(
  { transparencies }: Pick<RoomRecord, 'transparencies'>,
  x: number,
  y: number,
  before: number,
): number {
  if (!transparencies) return before;
  const zone = transparencies.find((one) => covers(one, Math.floor(x), Math.floor(y)));
  if (!zone) return 1;
  return zone.v === 1 ? FAINT : before;
}
