import { readAnew } from '../../../backend/as-read';
import { loadBag } from '../../../backend/records/bag';
import type { Language } from '../../../model/user';
import { loadRecipes } from '../../services/recipes';
import type { Host } from './host';

/** The user reads another language from now on: so does the world, and so do the records that the screens share. */
export async function speak(
  language: Language,
  { state, backend, world }: Pick<Host, 'state' | 'backend' | 'world'>,
): Promise<void> {
  const { event, room, company, eventRecipes } = state;
  for (const record of [event, room, company]) if (record) readAnew(record);
  world.send('speak', { language });
  if (state.userEventContainer) await loadBag({ state, backend });
  if (eventRecipes.length) await loadRecipes({ state, backend });
}
