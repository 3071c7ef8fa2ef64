/*
 * Turns records of the backend and answers of outside services into offers for the fields of an
 * action's form. Each entry of `RECORDS` fetches its list anew, narrows it where needed, and maps
 * it to a value, a name and often a picture. Where one choice settles several fields, `sets`
 * carries the others along. What is listed depends on the desk's state: its company, room, event
 * and rights.
 */
import { call } from '../../../../backend/call';
import { documents } from '../../../../catalogue';
import type { Values } from '../../../../model/actions/fields/field';
import { isMadeByHand, isWork } from '../../../../model/crafting';
import type { ItemDocument } from '../../../../model/item';
import type { NpcDialog } from '../../../../model/npc';
import { filled } from '../../../../model/entries';
import { platform } from '../../../../model/platform';
import { safeUrl } from '../../../../model/safe-url';
import { mayMake } from '../../rooms/furnish/to-bag';
import { pictureOf } from '../../things/picture-of';
import { sourceRoom, type Catalogue, type Desk, type Offer } from './offer';

/** The things of a room. Characters go by their portrait: their picture is a sheet of all their poses. */
async function thingsOf(
  desk: Desk,
  values: Values,
  isMeant: (thing: ItemDocument) => boolean | undefined = () => true,
): Promise<Offer[]> {
  // The room may be another than the present one, as the values decide; with none there is nothing
  // to offer and nothing is fetched.
  const room = sourceRoom(desk, values);
  if (!room) return [];
  const things = await desk.backend.items.list(documents.roomItems(String(room.id)));
  return things.filter(isMeant).map((thing) => ({
    value: thing.objectId ?? '',
    name: thing.name || (thing.objectId ?? ''),
    picture: thing.kind === 'npc' ? safeUrl(thing.param?.['profile_picture']) : pictureOf(thing, room),
  }));
}

/**
 * Both `quests` and `jobs` read this list, so a quest chosen in the one is looked for among the
 * same records in the other.
 */
function questsOf({ backend, state }: Desk) {
  const company = state.company?.dbId;
  return backend.records.list(company ? documents.companyQuests(company) : documents.quests());
}

/**
 * The company in the state goes first, then the one that the present room names. With neither the
 * list is empty, rather than everybody's characters.
 */
async function npcsOf({ backend, state }: Desk): Promise<NpcDialog[]> {
  const { company, room } = state;
  if (company?.dbId) return backend.records.list(documents.companyNpcs(company.dbId));
  if (!room?.company) return [];
  return backend.records.list(documents.npcs(), { where: [['company', '==', room.company]] });
}

/** What an outside service has, by the names it gives: their form is its own. `failure` begins what the log says. */
async function outside(answer: Promise<unknown>, failure: string, list?: string): Promise<Offer[]> {
  // The error is logged and thrown on, so the caller still learns of the failure instead of
  // getting an empty list.
  const body = await answer.catch((error: unknown) => {
    console.error(failure, error);
    throw error;
  });
  // Some services wrap their list in an object: `list` names the property to take, as
  // 'smart_collections' does below. Without it the answer itself must be the list.
  const entries = list ? (body as Record<string, unknown>)[list] : body;
  if (!Array.isArray(entries)) throw new Error('The service answered with no list.');
  return (entries as { id: string | number; name?: string; title?: string }[]).map(({ id, name, title }) => ({
    value: String(id),
    name: name || title || String(id),
  }));
}

const NO_LISTS = 'Erro ao carregar as listas:';

/** What the backend's records and outside services have to offer. */
export const RECORDS: Catalogue = {
  items: (desk, values) => thingsOf(desk, values),
  // A thing without grab triggers gives undefined here, which the filter takes as a no.
  movables: (desk, values) =>
    thingsOf(desk, values, ({ triggers }) => triggers?.onGrab?.some(({ kind }) => kind === 'movable')),
  // The company is set only if the state has one; otherwise `sets` holds no such key and leaves
  // that field alone.
  npcs: async (desk) =>
    (await npcsOf(desk)).map(({ id, name, thumbnail }) => ({
      value: String(id),
      name: name || String(id),
      picture: thumbnail,
      sets: { npcId: String(id), ...(desk.state.company && { company: desk.state.company.dbId }) },
    })),
  vendors: async (desk) =>
    (await npcsOf(desk))
      .filter(({ owner }) => owner)
      .map(({ id, name, thumbnail }) => ({
        value: String(id),
        name: name || String(id),
        picture: thumbnail,
      })),
  // The recipe's kind, time and quantity are copied into the action along with its id, and
  // `skillId` goes under the name `skill`.
  work: async ({ backend, state }) => {
    const recipes = await backend.records.list(documents.recipes(String(state.event?.id)));
    // What is found in a room comes out of nothing: only those who run the world say where.
    const isOffered = mayMake({ state }) ? isWork : isMadeByHand;
    return recipes
      .filter(({ kind }) => isOffered(kind))
      .map(({ id, name, thumbnail, kind, timeInSeconds, baseQuantity, skillId: skill }) => ({
        value: String(id),
        name: name || String(id),
        picture: thumbnail,
        sets: { recipe: String(id), kind, timeInSeconds, baseQuantity, skill },
      }));
  },
  // `job` is named though it is undefined: jobs belong to one quest, so one picked for another
  // quest has no meaning here.
  quests: async (desk) =>
    (await questsOf(desk)).map(({ group, name }) => ({
      value: String(group),
      name: name || String(group),
      sets: { writ: String(group), job: undefined },
    })),
  // Depends on the quest chosen before: `writ` holds its group, compared as text. An unknown quest
  // has no jobs. The value stays the job's own id, while a nameless job is shown counting from
  // one, so id 0 reads '1'.
  jobs: async (desk, { writ }) => {
    const quest = (await questsOf(desk)).find(({ group }) => String(group) === String(writ));
    return filled(quest?.jobs ?? []).map(({ id, name }) => ({ value: id, name: name || String(id + 1) }));
  },
  boards: () => outside(call('getAllBoards', { companyId: platform.company }), 'Erro ao carregar os boards:'),
  boardLists: (_desk, { trelloBoardId }) =>
    outside(call('getAllLists', { companyId: platform.company, boardId: String(trelloBoardId) }), NO_LISTS),
  collections: () => outside(call('getCollectionsFromShopify'), NO_LISTS, 'smart_collections'),
};
