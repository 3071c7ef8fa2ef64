import type { NpcDialog, NpcQuestion } from '../npc';
import type { JobDocument, QuestDocument } from '../quests/records';
import { BACK, leadsBack, listed, openTalk, type Choice, type NodePath, type OpenDialog } from './talk';

type Progress = Pick<QuestDocument, 'completed'> & { jobs: Pick<JobDocument, 'completed'>[] };
interface Named {
  group: string;
  /** Without one it is about the whole quest. */
  job?: number;
}

/** Why something isn't worth saying: its job is `done`, or the user is too `early` and has no such quest. */
export type Settled = Record<NodePath, 'done' | 'early'>;

/** The quest, and the job, after which nobody has a reason to say this any more. */
function endOf(node: NpcQuestion): Named | undefined {
  if (node.until) return node.until;
  // What also gives something, or leads somewhere, is worth saying again.
  if (node.action || node.trigger || node.rewardAction) return undefined;
  return node.writ ? { group: node.writ.writ } : notedBy(node);
}

/** The job of a quest that takes note of this. A quest that is given here needs nothing before. */
function notedBy({ writ, writAssociation, writTest }: NpcQuestion): Named | undefined {
  const named: Record<string, unknown> | undefined = writ ? undefined : (writTest ?? writAssociation);
  const group = named?.['group'] ?? named?.['writ'];
  return typeof group === 'string' ? { group, job: Number(named?.['id'] ?? named?.['job']) || 0 } : undefined;
}

/** Every choice of a record, wherever it stands. */
function* choicesIn(npc: NpcDialog): Generator<Choice> {
  const waiting = Object.entries(npc).flatMap(([name, list]) =>
    name === 'wording' ? [] : listed(list, name),
  );
  for (let next = waiting.pop(); next; next = waiting.pop()) {
    yield next;
    waiting.push(...listed(next.node.questions, `${next.at}.questions`));
  }
}

/** The quests that a character's talk is about. */
export const questsIn = (npc: NpcDialog): string[] => [
  ...new Set(
    [...choicesIn(npc)].flatMap(({ node }) => [endOf(node), notedBy(node)].flatMap((at) => at?.group ?? [])),
  ),
];

/**
 * Where the record speaks of what the user has already done, or of a quest they don't have. A character's one gift,
 * where it is for a quest, isn't asked for by who `hasGift`.
 */
export function settledIn(npc: NpcDialog, quests: ReadonlyMap<string, Progress>, hasGift = false): Settled {
  const isDone = ({ group, job }: Named) => {
    const quest = quests.get(group);
    return job === undefined ? quest?.completed === true : quest?.jobs[job]?.completed === true;
  };
  const settled: Settled = {};
  for (const { at, node } of choicesIn(npc)) {
    const [end, noted] = [endOf(node), notedBy(node)];
    const needed = end && end.job === undefined && !node.writ ? end : noted;
    if (needed && !quests.has(needed.group)) settled[at] = 'early';
    else if (end && (isDone(end) || (hasGift && node.action === 'giveItem'))) settled[at] = 'done';
  }
  return settled;
}

/**
 * What is worth saying now. What is done goes, and where it led on to something, that stands in its place. Where nothing
 * but the way back is left, the other questions of the beginning stand there. `said` was chosen last.
 */
export function stillOpen(npc: NpcDialog, talk: OpenDialog, settled: Settled, said?: NodePath): OpenDialog {
  const choices = openOf(npc, talk.choices, settled);
  if (!talk.choices.length || choices.some((choice) => !leadsBack(choice))) return { ...talk, choices };
  const start = openTalk(npc).choices;
  const open = openOf(npc, start, settled);
  const others = (open.length ? open : start).filter(({ at }) => at !== said);
  // What one would have said to come back here has lost its sense.
  const back = others.length ? choices.filter(({ at }) => at === BACK) : choices;
  return { ...talk, choices: [...others, ...back] };
}

function openOf(npc: NpcDialog, choices: readonly Choice[], settled: Settled): Choice[] {
  const here = new Set(choices.map(({ at }) => at));
  const open = choices.flatMap((choice) => {
    if (settled[choice.at]) return wayOn(npc, choice, settled).filter(({ at }) => !here.has(at));
    if (isSpent(npc, choice, settled)) return [];
    return wasTalkedOver(npc, choice, settled, here) ? leftOf(npc, choice, settled) : [choice];
  });
  return open.filter(({ at }, place) => open.findIndex((other) => other.at === at) === place);
}

const followers = (npc: NpcDialog, { at, node }: Choice): Choice[] =>
  node.questions
    ? listed(node.questions, `${at}.questions`)
    : node.link && Object.hasOwn(npc, node.link)
      ? listed(npc[node.link], node.link)
      : [];

/** What could be said after something that the quest has taken note of. */
const wayOn = (npc: NpcDialog, choice: Choice, settled: Settled): Choice[] =>
  settled[choice.at] === 'done' && choice.node.writTest && !choice.node.until
    ? followers(npc, choice).filter((next) => !leadsBack(next) && !settled[next.at])
    : [];

/**
 * Part of what it leads to is done: asked again, the character would ask for that once more. What is left of it is said
 * right away.
 */
function wasTalkedOver(
  npc: NpcDialog,
  choice: Choice,
  settled: Settled,
  here: ReadonlySet<NodePath>,
): boolean {
  const { action, trigger, rewardAction, writTest, writAssociation } = choice.node;
  if (action || trigger || rewardAction || writTest || writAssociation) return false;
  const next = followers(npc, choice);
  return next.some(({ at }) => settled[at] === 'done') && !next.some(({ at }) => here.has(at));
}

const leftOf = (npc: NpcDialog, choice: Choice, settled: Settled): Choice[] =>
  followers(npc, choice).flatMap((next) => {
    if (settled[next.at]) return wayOn(npc, next, settled);
    return leadsBack(next) ? [] : [next];
  });

/** It leads to nothing but what is done, or can't be known yet. What gives the quest opens all that. */
function isSpent(npc: NpcDialog, choice: Choice, settled: Settled): boolean {
  if (choice.node.writ) return false;
  const next = followers(npc, choice).filter((one) => !leadsBack(one));
  return next.length > 0 && next.every((one) => settled[one.at] && !wayOn(npc, one, settled).length);
}
