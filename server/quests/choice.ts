import { documents } from '../../src/catalogue';
import { isGuest } from '../../src/model/ids';
import { nodeAt, turnedAway } from '../../src/model/npc-dialog';
import {
  NATIVE_COIN_RECIPE,
  type NpcAction,
  type NpcDialog,
  type NpcGift,
  type NpcQuestion,
} from '../../src/model/npc';
import { noteProgress, testJob } from '../../src/model/quests/engine';
import type { Happening, QuestNews } from '../../src/model/quests/news';
import { filled } from '../../src/model/entries';
import { recipeOf, type RecipeDocument } from '../../src/model/recipe';
import { worldOf } from '../../src/model/rights';
import { skillList, type UserSkills } from '../../src/model/skills';
import { itemOf } from '../../src/model/item';
import type { Fields } from '../contracts';
import { HttpFault } from '../web/http';
import { inside, wornBy } from './evidence';
import { Giver } from './giver';
import { lendHands } from './hands';
import { none, type Journal } from './journal';
import { whatIsAsked } from './requirement';

const MINUTE = 60_000;

/** Carries out what the stored node of a character's talk does: first for the quest, then for the bag. */
export async function choose(
  journal: Journal,
  npc: NpcDialog,
  path: string,
  now: number,
): Promise<QuestNews> {
  const node = nodeAt(npc, path);
  if (!node) throw new HttpFault(404, 'The character does not say that any more.');
  // Pages don't show the talk to whoever it isn't for; other programs may ask all the same.
  const refused = npc.writTest && turnedAway(npc, await journal.copyOf(npc.writTest.group));
  if (refused) return { ...none(), line: refused.line };
  const noted = await hook(journal, npc, node, path, now);
  if (!node.rewardAction) return withGift(noted, await give(journal, npc, node, now));
  const { quest } = noted;
  const early = { ...noted, ...(node.onWritIncomplete && { line: node.onWritIncomplete }) };
  // Companies write quests of their own, also under the name of another's: they bring what their own people give.
  if (
    quest &&
    quest.company !== npc.company &&
    !(await Giver.of(journal.deal, { company: quest.company })).isWorld
  )
    return early;
  // A quest without jobs is done by bringing what it asks for.
  if (!quest || (quest.jobs.length && !quest.completed)) return early;
  const once = `reward:${quest.group}`;
  const isNew = !(await wasGiven(journal, npc, once));
  const handOver = isNew && (await whatIsAsked(journal, quest, worldOf(npc)));
  if (isNew && !handOver) return { ...early, passed: false, news: [...noted.news, { what: 'unfinished' }] };
  const gift = isNew ? await give(journal, npc, node, now, once) : [];
  // Whoever gets nothing keeps what they have brought.
  if (handOver && gift.some(isGiven)) await handOver();
  return { ...withGift(noted, gift), ...(node.onWritComplete && { line: node.onWritComplete }) };
}

/** A company may have run out of what it promised: whoever got nothing may ask again. */
const isGiven = ({ what }: Happening) => what === 'items' || what === 'coins';

const withGift = (result: QuestNews, gift: Happening[]): QuestNews => ({
  ...result,
  news: [...result.news, ...gift],
});

async function hook(
  journal: Journal,
  npc: NpcDialog,
  node: NpcQuestion,
  path: string,
  now: number,
): Promise<QuestNews> {
  const { writ, writAssociation, writTest } = node;
  if (writ) return journal.give(writ.writ, Number(writ.job) || 0, npc.company);
  const group = writAssociation?.writ ?? writTest?.group;
  if (!group) return none();
  const copy = await journal.copyOf(group);
  if (!copy) return { ...none({ what: 'notGiven' }), ...(writTest && refusal(writTest)) };
  const at = Number(writAssociation?.id ?? writAssociation?.job ?? writTest?.id ?? writTest?.job) || 0;
  const job = copy.jobs[at];
  // Some things are only said when everything else is done.
  const early = writTest?.last && filled(copy.jobs).some((one) => one !== job && !one.completed);
  if (early) return { ...none(), quest: copy, ...refusal(writTest) };
  const helped = writTest?.hands ? await lendHands(journal, copy, at) : undefined;
  const answer = { answer: node.question, question: lineBefore(npc, path), success: node.isRight === true };
  const report = {
    now,
    npc: String(writTest?.npc ?? npc.id),
    answer,
    worn: await wornBy(journal.deal, journal.uid, job),
    inside: helped?.inside ?? (await inside(journal.deal, job)),
  };
  const noted = writAssociation ? noteProgress(copy, at, report) : undefined;
  if (!writTest) return journal.settle(noted!);
  const tested = testJob(helped?.quest ?? noted?.quest ?? copy, at, report);
  return { ...(await journal.settle(tested)), ...(!tested.passed && refusal(writTest)) };
}

/** What the character says when the quest isn't so far. */
const refusal = ({ fail }: NonNullable<NpcQuestion['writTest']>) =>
  typeof fail === 'string' ? { line: fail } : {};

/** What the character had said when this could be chosen. */
function lineBefore(npc: NpcDialog, path: string): string {
  const parent = path.split('.').slice(0, -2).join('.');
  return nodeAt(npc, parent)?.answer ?? npc.welcome;
}

async function give(
  journal: Journal,
  npc: NpcDialog,
  { action, param }: NpcQuestion,
  now: number,
  once?: string,
): Promise<Happening[]> {
  const isGift = action === 'giveItem';
  if (!isGift && action?.id !== 5 && action?.id !== 7) return [];
  if (isGuest(journal.uid)) return [{ what: 'needsAccount' }];
  if (!journal.isHere) return [{ what: 'away' }];
  const giver = await Giver.of(journal.deal, npc);
  if (isGift) return param ? gift(journal, giver, npc, param) : [];
  if (action.id === 7) return wage(journal, giver, npc, action, now);
  const made = await giver.made(journal.uid, String(action.param?.item), action.param?.quantity ?? 1);
  if (once && isGiven(made)) await markGiven(journal, npc, once);
  return [made];
}

/** Something that a character gives to everybody once. */
async function gift(journal: Journal, giver: Giver, npc: NpcDialog, param: NpcGift): Promise<Happening[]> {
  const { onetime, id, quantity = 1, name, kind, thumbnail, where, action, src } = param;
  if (!onetime) return [];
  if (await wasGiven(journal, npc, GIFT)) return [{ what: 'hadIt' }];
  const known = await giver.recipe(id);
  const looks = { name, kind, thumbnail, where, action, src, giver: npc.id } as object;
  const made = known ? recipeOf(known).toItem() : itemOf({});
  const item = { ...made.storedForm(), ...dropEmpty(looks) };
  const given = await giver.thing(journal.uid, item, quantity);
  if (isGiven(given)) await markGiven(journal, npc, GIFT);
  return [given];
}

const dropEmpty = (record: object) =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined));

/** A reward that is there again after some time. */
async function wage(
  journal: Journal,
  giver: Giver,
  npc: NpcDialog,
  { param = {} }: NpcAction,
  now: number,
): Promise<Happening[]> {
  const { deal, uid } = journal;
  const period = (param.periodicity ?? 0) * MINUTE;
  const path = documents.npcRewards(npc.id).at(uid).path;
  const last = await deal.get(path);
  const before = last?.lastClick === undefined ? undefined : Number(last.lastClick);
  if (before !== undefined && now - before <= period)
    return [{ what: 'wait', minutes: Math.floor((period - (now - before)) / MINUTE) + 1 }];
  const recipe = await giver.recipe(String(param.item));
  if (!recipe && param.item !== NATIVE_COIN_RECIPE) return [{ what: 'missing' }];
  const amount = await amountFor(journal, npc, param.quantity ?? 1, recipe?.skillId);
  if (amount <= 0) return [];
  const given = await earn(giver, uid, String(param.item), amount, recipe);
  if (isGiven(given)) deal.set(path, { ...last, lastClick: now, oldClick: before ?? now });
  return [given];
}

function earn(
  giver: Giver,
  uid: string,
  item: string,
  amount: number,
  recipe: RecipeDocument | undefined,
): Promise<Happening> {
  // Wallets count the native coin in its smallest units.
  if (item === NATIVE_COIN_RECIPE) return giver.coins(uid, amount / 1e9, NATIVE_COIN_RECIPE);
  if (recipe?.kind === 'coin') return giver.coins(uid, amount, recipe.tokenId);
  return giver.made(uid, item, amount);
}

/** A negative quantity is so much for each point of the skill that the thing takes. */
async function amountFor(
  { deal, uid }: Journal,
  npc: NpcDialog,
  quantity: number,
  skill: unknown,
): Promise<number> {
  if (quantity >= 0) return quantity;
  const skills = (await deal.get(documents.userSkills(worldOf(npc)).at(uid).path)) as UserSkills | undefined;
  const mine = skillList(skills).find(({ id }) => String(id) === String(skill));
  return Math.floor(-quantity * (mine?.value ?? 0));
}

type Given = { given?: string[] };

/** What a character's one gift is called among what it has given. */
export const GIFT = 'gift';

export const isAmong = (rewards: object | undefined, what: string): boolean =>
  (rewards as Given | undefined)?.given?.includes(what) ?? false;

async function wasGiven({ deal, uid }: Journal, { id }: NpcDialog, what: string): Promise<boolean> {
  return isAmong(await deal.get(documents.npcRewards(id).at(uid).path), what);
}

async function markGiven({ deal, uid }: Journal, { id }: NpcDialog, what: string): Promise<void> {
  const path = documents.npcRewards(id).at(uid).path;
  const record = ((await deal.get(path)) ?? {}) as Fields & Given;
  deal.set(path, { ...record, given: [...(record.given ?? []), what] });
}
