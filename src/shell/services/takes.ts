import type { ItemDocument } from '../../model/item';
import type { AppDataService } from './app-data.service';

/** Fields of the shared state that a screen is given when it is opened: `npcReload: Takes<'npc'>`. */
export type Takes<Fields extends keyof AppDataService> = {
  [Field in Fields]: Exclude<AppDataService[Field], undefined>;
};

/** The same of a thing's record alone, or none. */
export interface TakesThing {
  object: ItemDocument | null;
}
