import { documents } from '../../catalogue';
import { itemOf } from '../../model/item';
import { completeSkills } from '../../model/skills';
import type { Stores } from '../stores';
import { currentEvent, currentUser, type SharedState } from './context';

/** Whose bag it is, and where it is read from: every page is one. */
interface Owner<Store extends keyof Stores> {
  state: SharedState;
  backend: Pick<Stores, Store>;
}

/** Sees to it that the shared state has what the user's bag holds in the present world. */
export async function knowBag(page: Owner<'items'>): Promise<void> {
  if (!page.state.userEventContainer) await loadBag(page);
}

/** Reads the bag, anew where it is known. */
export async function loadBag({ state, backend }: Owner<'items'>): Promise<void> {
  const found = await backend.items
    .list(documents.bag(currentUser({ state }).uid), { where: [['event', '==', currentEvent({ state })]] })
    .catch(() => undefined);
  if (found) state.userEventContainer = found.map(itemOf);
}

/** Reads the user's skills of the present world into the shared state, and stores those that are new in it. */
export async function loadOwnSkills({ state, backend: { records } }: Owner<'records'>): Promise<void> {
  const place = documents.userSkills(currentEvent({ state })).at(currentUser({ state }).uid);
  const definitions = state.event?.skills ?? [];
  const stored = await records.read(place).then(
    (before) => ({ before }),
    () => undefined,
  );
  if (!stored || (!stored.before && definitions.length === 0)) return;
  const { before } = stored;
  const skills = completeSkills(before, definitions);
  state.userEventSkills = skills;
  const added = Object.fromEntries(Object.entries(skills).filter(([id]) => !before?.[id]));
  if (Object.keys(added).length) await (before ? records.patch(place, added) : records.put(place, added));
}
