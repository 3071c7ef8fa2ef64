/*
 * Watches the stored things of the room the user is inside and passes each change on to the world
 * as a message of the matching kind.
 */
import { documents } from '../../../catalogue';
import type { ItemChange } from '../../../backend/stores';
import type { ToWorldKind } from '../../../bridge/messages';
import { itemOf } from '../../../model/item';
import { copyOf } from '../../../model/merge';
import type { WorldPort } from '../core/world-port';
import { whileInside } from '../core/visit';

/**
 * `satisfies` makes a missing type of change an error here, while `as const` keeps the exact
 * message names.
 */
const KINDS = { added: 'addItem', modified: 'updateItem', removed: 'removeItem' } as const satisfies Record<
  ItemChange['type'],
  ToWorldKind
>;

/** Passes on every change of the room's things, whoever made it. */
whileInside(({ room }, { backend, world, quietly }) =>
  quietly(() =>
    backend.items.watch(
      documents.roomItems(room.id),
      (changes) => showChanges(changes, world),
      (error) => console.error('The things in this room are no longer watched.', error),
    ),
  ),
);

export function showChanges(changes: readonly ItemChange[], world: WorldPort): void {
  // Changes go out one by one in the order they came, each with a copy of the item's stored form.
  for (const { type, item } of changes) world.send(KINDS[type], { item: copyOf(itemOf(item).storedForm()) });
}
