import { documents, isId } from '../../src/catalogue';
import type { ItemDocument } from '../../src/model/item';
import { copyOf } from '../../src/model/merge';
import type { Thing } from '../../src/model/quests/jobs';
import type { JobDocument, PlacedItem, QuestDocument } from '../../src/model/quests/records';
import { wear, type Deal } from '../wealth';
import { Giver } from './giver';
import type { Journal } from './journal';
import { handOver } from './requirement';

/** What came of a character's help. */
interface Helped {
  /** The copy, where it was changed. */
  quest?: QuestDocument;
  /** What the character was handed: as good as in a container. */
  inside?: Thing[];
}

/**
 * A character takes from the user's bag what a container job wants, puts on the user what an equip job names, or
 * helps to move what has its place: whoever can't drag things gets on too.
 */
export async function lendHands(journal: Journal, quest: QuestDocument, at: number): Promise<Helped> {
  const job = quest.jobs[at];
  if (!job || job.completed) return {};
  const { deal, uid } = journal;
  if (job.kind === 'container') return { inside: await takeAll(journal, job) };
  if (job.kind === 'equip') await putOn(deal, uid, job);
  return job.kind === 'position' ? { quest: await placed(deal, quest, at) } : {};
}

/** All that the job wants, which is used up, or nothing from whoever has less. */
async function takeAll(journal: Journal, { recipes = [] }: JobDocument): Promise<Thing[]> {
  const wanted = new Map<string, number>();
  for (const { recipeId } of recipes) wanted.set(recipeId, (wanted.get(recipeId) ?? 0) + 1);
  const pieces = [...wanted].map(([id, quantity]) => ({ id, quantity }));
  const gives = await Promise.all(pieces.map((piece) => handOver(journal, piece)));
  if (gives.some((give) => !give)) return [];
  for (const give of gives) await give!();
  return pieces.map(({ id, quantity }) => ({ recipeId: id, quantity }));
}

async function putOn(deal: Deal, uid: string, { param }: JobDocument): Promise<void> {
  const bag = documents.bag(uid).path;
  for (const { objectId, recipeId } of (param?.['itens'] ?? []) as Thing[]) {
    const like = recipeId ? await deal.find(bag, 'recipeId', recipeId) : new Map();
    if ([...like.values()].some(({ equipped }) => equipped)) continue;
    const id = objectId ?? [...like.keys()][0];
    const thing = id && (await deal.get(`${bag}/${id}`));
    if (thing && !thing.equipped) await wear(deal, uid, id, true);
  }
}

async function placed(deal: Deal, quest: QuestDocument, at: number): Promise<QuestDocument> {
  const copy = copyOf(quest);
  const job = copy.jobs[at]!;
  await moveThings(deal, quest, job, ({ x1, y1, z1, rx1 = 0, ry1 = 0, rz1 = 0 }) => [
    x1,
    y1,
    z1,
    rx1,
    ry1,
    rz1,
  ]);
  const marks = (job.param?.['itens'] ?? []) as { completed?: boolean }[];
  for (const item of [...marks, ...(job.positionItens ?? [])])
    Object.assign(item, { completed: true, success: true });
  return copy;
}

/** The things of the job go back to where they are looked for, for whoever begins. */
export const putBack = (deal: Deal, quest: QuestDocument, job: JobDocument): Promise<void> =>
  moveThings(deal, quest, job, ({ x0, y0, z0 = 0, rx0 = 0, ry0 = 0, rz0 = 0 }) =>
    x0 === undefined || y0 === undefined ? undefined : [x0, y0, z0, rx0, ry0, rz0],
  );

type Pose = [x: number, y: number, z: number, rx: number, ry: number, rz: number];

/** A company's own quests move things in its own rooms: anything may be written in them. */
export async function mayMoveIn(deal: Deal, { company }: QuestDocument, room: string): Promise<boolean> {
  const giver = await Giver.of(deal, { company });
  return giver.isWorld || (await deal.get(documents.rooms().at(room).path))?.company === company;
}

async function moveThings(
  deal: Deal,
  quest: QuestDocument,
  { param, positionItens = [] }: JobDocument,
  poseOf: (item: PlacedItem) => Pose | undefined,
): Promise<void> {
  const room = param?.['room'];
  if (typeof room !== 'string' || !isId(room) || !(await mayMoveIn(deal, quest, room))) return;
  for (const item of positionItens.filter(({ objectId }) => isId(objectId))) {
    const path = documents.roomItems(room).at(item.objectId).path;
    const thing = (await deal.get(path)) as ItemDocument | undefined;
    const pose = poseOf(item);
    if (!thing || !pose) continue;
    const [x, y, z, rx, ry, rz] = pose;
    await deal.update(path, { position: { x, y, z }, rotation: { x: rx, y: ry, z: rz } });
  }
}
