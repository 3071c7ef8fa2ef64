/*
 * Works out which unfinished jobs of a quest can't be done any more, and why. The jobs are looked
 * up side by side in the store, which is only read. For each, goneOf gets the ids from wantedBy
 * and thingsOf and stops at its first finding, so a job has one reason at most, and a missing room
 * hides what is missing in it.
 */
import { documents } from '../../src/catalogue';
import type { Answer } from '../../src/catalogue';
import type { JobDocument, QuestDocument } from '../../src/model/quests/records';
import type { Documents } from '../contracts';

type Obstacle = Answer<'questObstacles'>[number];

/** Why jobs of a quest can't be done any more. */
export async function obstaclesOf(store: Documents, quest: QuestDocument): Promise<Obstacle[]> {
  const found = await Promise.all(
    quest.jobs.map(async (job, at) => {
      const gone = job.completed ? undefined : await goneOf(store, job, quest);
      return gone ? [{ job: at, gone }] : [];
    }),
  );
  return found.flat();
}

async function goneOf(
  store: Documents,
  job: JobDocument,
  { oneTime }: QuestDocument,
): Promise<Obstacle['gone'] | undefined> {
  const isMissing = async (path: string) => !(await store.get(path));
  const { kind, param = {}, nid, dateEnd } = job;
  // For gotoRoom `nid` names the room; for talkTo it names a character, so other kinds go by
  // `param` alone.
  const room = kind === 'gotoRoom' ? (nid ?? param['room']) : param['room'];
  if (typeof room === 'string' && room && (await isMissing(documents.rooms().at(room).path))) return 'room';
  if (kind === 'talkTo')
    for (const npc of wantedBy(job)) if (await isMissing(documents.npcs().at(npc).path)) return 'character';
  if (typeof room === 'string' && room)
    for (const item of thingsOf(job))
      if (await isMissing(documents.roomItems(room).at(item).path)) return 'thing';
  // What counts once has been answered wrongly.
  return dateEnd && oneTime && (kind === 'quis' || kind === 'check') ? 'chance' : undefined;
}

/** Whom a job wants the user to speak to. */
function wantedBy({ nid, param }: JobDocument): string[] {
  const named = Object.keys((param?.['nids'] as object | undefined) ?? {});
  return named.length || !nid ? named : [nid];
}

/** The things that a job still needs to find where it names a room. */
function thingsOf({ kind, param, orderItens = [], positionItens = [] }: JobDocument): string[] {
  const marks = param?.['itens'];
  const marked = Array.isArray(marks) ? (marks as { objectId?: string }[]) : [];
  // A checkItem job may keep its marks as an object, whose keys are the ids.
  const named = kind === 'checkItem' && marks && !Array.isArray(marks) ? Object.keys(marks) : [];
  // What an equip job names is looked for in the bag, so its absence from the room is no obstacle.
  const listed = kind === 'equip' ? [] : [...marked, ...orderItens, ...positionItens];
  return [...named, ...listed.flatMap(({ objectId }) => objectId ?? [])];
}
