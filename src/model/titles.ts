import type { ItemDocument } from './item';

/**
 * Whether a thing is the title of a room: it leads there, and says nothing of whose the room is. So it stays with whoever
 * has it; the room itself changes hands on the map.
 */
export const isTitle = ({ kind, triggers }: Pick<ItemDocument, 'kind' | 'triggers'>): boolean =>
  kind === TITLE ||
  Object.values(triggers ?? {})
    .flat()
    .some((action) => action?.kind === TITLE);

const TITLE = 'terrain';
