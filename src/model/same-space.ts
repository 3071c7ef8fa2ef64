/** A space's name: an index in older rooms, an `id` in newer ones. Stored as a number or as text. */
export type SpaceId = number | string;

/** True when both name the same space. An absent, null or empty name is space 0. */
export function sameSpace(a: SpaceId | null | undefined, b: SpaceId | null | undefined): boolean {
  return spaceKey(a) === spaceKey(b);
}

/** The one spelling of a space's name, for keys of maps. */
export function spaceKey(space: SpaceId | null | undefined): string {
  const name = String(space ?? '').trim();
  return name === '' ? '0' : name;
}

/** Finds a space by its `id`; a list without a match goes by position, as rooms without ids do. */
export function findSpace<T extends { id?: SpaceId }>(
  spaces: readonly T[] | null | undefined,
  space: SpaceId | null | undefined,
): T | undefined {
  const withId = spaces?.find(({ id }) => id !== undefined && id !== '' && sameSpace(id, space));
  if (withId) return withId;
  const byPosition = spaces?.[Number(spaceKey(space))];
  return byPosition?.id === undefined || byPosition.id === '' ? byPosition : undefined;
}
