import type { Vector } from '../../engine/core';
import type { BodyPlace } from '../../model/in-hand';
import type { Client } from '../client/client';
import type { ItemEntity } from '../items/item-entity';

/** Part of the user's own body that a hand is at. */
export type BodyZone = 'onHead' | 'onBody' | 'onFoot';

/** A hand further aside of the head than this, in metres, is at none of them. */
const ASIDE = 0.2;
/** How far from the eyes' height head and body end. */
const HEAD = 0.2;
const BODY = 0.6;

/** What is worn there. Whatever one has in the hand belongs on the belt. */
const WORN: Record<BodyZone, readonly BodyPlace[]> = {
  onHead: ['head'],
  onBody: ['body', 'hand', 'grip'],
  onFoot: ['body', 'foot'],
};

export function zoneAt(hand: Readonly<Vector>, head: Readonly<Vector>): BodyZone | undefined {
  if (Math.abs(hand.x - head.x) >= ASIDE || Math.abs(hand.y - head.y) >= ASIDE) return undefined;
  const away = Math.abs(hand.z - head.z);
  if (away < HEAD) return 'onHead';
  if (away > HEAD && away < BODY) return 'onBody';
  return away > BODY ? 'onFoot' : undefined;
}

/** What the user wears in a zone: what they put on last, where there is more. */
export function wornAt({ hands }: Client, zone: BodyZone): ItemEntity | undefined {
  return [...hands.worn].findLast(({ triggers }) => {
    const place = triggers.onGrab?.findLast(({ kind }) => kind === 'equipable')?.param?.location;
    return WORN[zone].includes((place ?? 'hand') as BodyPlace);
  });
}
