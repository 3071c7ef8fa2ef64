import { documents } from '../../src/catalogue';
import type { ItemDocument } from '../../src/model/item';
import type { Thing } from '../../src/model/quests/jobs';
import type { JobDocument } from '../../src/model/quests/records';
import type { UserRecord } from '../../src/model/user';
import type { Deal } from '../wealth';

/** What the action of a thing, or a room, says of a quest. */
export interface Hook {
  onComplete?: unknown;
  onFail?: unknown;
  test?: boolean;
}

/** Texts of actions stand alone or with their colour. */
export function textIn(value: unknown): string | undefined {
  const text = typeof value === 'object' && value !== null && 'text' in value ? value.text : value;
  return typeof text === 'string' && text ? text : undefined;
}

/**
 * The place in a stored record that names this job of the quest, however deep it lies: an action among triggers, a
 * door, what a thing reports when it is moved. Without one, the record has nothing to do with the quest.
 */
export function hookIn(record: unknown, group: string, job: number): Hook | undefined {
  if (typeof record !== 'object' || record === null) return undefined;
  const { writ, group: named, id, job: at } = record as Record<string, unknown>;
  const position = at ?? (typeof writ === 'string' && named === undefined ? undefined : id);
  if ((writ === group || named === group) && Number(position ?? 0) === job) return record;
  for (const inner of Object.values(record)) {
    const found = hookIn(inner, group, job);
    if (found) return found;
  }
  return undefined;
}

export async function itemIn(deal: Deal, room: string, item: string): Promise<ItemDocument | undefined> {
  return (await deal.get(documents.roomItems(room).at(item).path)) as ItemDocument | undefined;
}

/** What somebody has put on of what the job asks for, by the bag and by the figure. */
export async function wornBy(deal: Deal, uid: string, job: JobDocument | undefined): Promise<Thing[]> {
  if (job?.kind !== 'equip') return [];
  const user = (await deal.get(documents.users().at(uid).path)) as UserRecord | undefined;
  const bag = documents.bag(uid).path;
  const worn: Thing[] = [...(user?.avatarConfig?.configurations ?? [])];
  for (const { objectId, recipeId } of (job.param?.['itens'] ?? []) as Thing[]) {
    const named = objectId ? await deal.get(`${bag}/${objectId}`) : undefined;
    const like = recipeId ? await deal.find(bag, 'recipeId', recipeId) : undefined;
    const found = [named, ...(like?.values() ?? [])] as (ItemDocument | undefined)[];
    worn.push(...found.filter((item): item is ItemDocument => item?.equipped === true));
  }
  return worn;
}

/** What lies in the container that the job names, or in the one that was just used. */
export async function inside(deal: Deal, job: JobDocument | undefined, item?: string): Promise<Thing[]> {
  const container = job?.param?.['container'] ?? item;
  if (job?.kind !== 'container' || typeof container !== 'string') return [];
  const owner = documents.container(container).path;
  const found = new Map<string, unknown>();
  for (const { recipeId } of job.recipes ?? [])
    for (const [id, thing] of await deal.find(owner, 'recipeId', recipeId)) found.set(id, thing);
  return [...found.values()] as Thing[];
}
