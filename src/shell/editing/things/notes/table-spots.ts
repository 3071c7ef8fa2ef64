import type { ItemStore } from '../../../../backend/stores/item-store';
import type { CollectionPath } from '../../../../catalogue';
import type { Point3 } from '../../../../model/geometry';
import type { ItemDocument } from '../../../../model/item';
import { pointOf } from '../../../../model/spacial';

/** Tiles from one note to the next: what is written on them stands beside each other. */
const APART = { x: 3, y: 2 };
const MIDDLE = { x: 10, y: 10, z: 0 };
/** What is in sight at once comes first; the company’s sign lies over the lower left corner. */
const ROWS = [0, -1, -2, 1, -3];
const COLUMNS = [0, -1, 1, 2, -2];
const SPOTS = ROWS.flatMap((row) =>
  COLUMNS.map((column) => ({ x: MIDDLE.x + column * APART.x, y: MIDDLE.y + row * APART.y, z: 0 })),
);

const liesAt =
  (spot: Point3) =>
  ({ position }: ItemDocument) => {
    const { x, y } = pointOf(position);
    return Math.abs(x - spot.x) < APART.x - 1 && Math.abs(y - spot.y) < APART.y - 1;
  };

/** Where nothing lies yet in a small room that somebody looks at from outside, such as the top of a desk. */
const freeOnTable = (things: readonly ItemDocument[]): Point3[] =>
  SPOTS.filter((spot) => !things.some(liesAt(spot)));

export const spotOnTable = (things: readonly ItemDocument[]): Point3 => freeOnTable(things)[0] ?? MIDDLE;

/** Where a new thing goes that lies on older ones; undefined where it may stay. Several find a spot each. */
export function wayFrom(id: string, things: readonly ItemDocument[]): Point3 | undefined {
  const mine = things.find(({ objectId }) => objectId === id);
  const older =
    mine && things.filter(liesAt(pointOf(mine.position))).filter(({ objectId = '' }) => objectId < id);
  return older?.length ? freeOnTable(things)[older.length - 1] : undefined;
}

/** By then everybody's page has heard of what others put down at the same moment. */
const SETTLED = 2000;

/** Two who put something down at once choose the same spot: the later one gives way. */
export async function giveWay(
  items: Pick<ItemStore, 'change' | 'list' | 'present'>,
  table: CollectionPath<ItemDocument>,
  id: string,
): Promise<void> {
  await new Promise((settled) => setTimeout(settled, SETTLED));
  const position = wayFrom(id, items.present(table) ?? (await items.list(table)));
  if (position) await items.change(table, { objectId: id }, { position });
}
