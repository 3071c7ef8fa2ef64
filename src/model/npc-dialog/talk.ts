import { isFilled } from '../entries';
import type { NpcDialog, NpcQuestion } from '../npc';
import type { QuestDocument } from '../quests/records';

/** Where a node stands in its record, e.g. `questions.0.questions.2`. */
export type NodePath = string;

/** The entry that leads back to the opening line, where the record has none of its own. */
export const BACK: NodePath = 'back';

/** A line of the list on screen. */
export interface Choice {
  at: NodePath;
  node: NpcQuestion;
  /** Its number in the list, by which others jump to it: empty nodes and what isn't said count. */
  place?: number;
}

/** What is on screen. A step makes a new one and leaves the record as it was. */
export interface OpenDialog {
  line: string;
  choices: readonly Choice[];
  thumbnail?: string;
  video?: string;
}

const back: Choice = { at: BACK, node: { id: -1, question: 'Perguntas anteriores' } };

export const leadsBack = ({ node }: Choice): boolean => node.id === -1;

/** What can be said of a list, with where it stands. */
export function listed(nodes: unknown, at: NodePath, isSaid = (_: NpcQuestion) => true): Choice[] {
  if (!Array.isArray(nodes)) return [];
  return nodes
    .map((node: NpcQuestion | null, index) => ({
      at: `${at}.${index}`,
      node: node && typeof node === 'object' ? node : ({} as NpcQuestion),
    }))
    .filter(({ node }) => isSaid(node))
    .map((choice, place) => ({ ...choice, place }))
    .filter(({ node }) => isFilled(node));
}

function begin(npc: NpcDialog, isSaid?: (node: NpcQuestion) => boolean): OpenDialog {
  return {
    line: npc.welcome ?? '',
    choices: listed(npc.questions, 'questions', isSaid),
    thumbnail: npc.thumbnail,
    video: npc.video,
  };
}

/** The opening. Choices about a video are there only while the media popup shows it. */
export const openTalk = (npc: NpcDialog, stream?: string | null): OpenDialog =>
  begin(npc, (node) => !node.stream || node.stream === stream);

/** What a character says to somebody without the job that the talk is for; undefined when they may talk. */
export function turnedAway(
  npc: NpcDialog,
  quest: Pick<QuestDocument, 'jobs'> | undefined,
): OpenDialog | undefined {
  const gate = npc.writTest;
  if (!gate?.onFail || quest?.jobs?.[gate.job]) return undefined;
  return { line: gate.onFail, choices: [], thumbnail: npc.thumbnail, video: npc.video };
}

/** The list after a choice: the one it points at on screen, its own, the one it names, or none. */
function nextOf(npc: NpcDialog, { choices }: OpenDialog, { at, node }: Choice): Choice[] {
  if (node.goto) {
    const target = choices.find(({ place }) => place === Number(node.goto));
    return target ? listed(target.node.questions, `${target.at}.questions`) : [];
  }
  if (node.questions) return listed(node.questions, `${at}.questions`);
  return node.link && Object.hasOwn(npc, node.link) ? listed(npc[node.link], node.link) : [];
}

/** The answer to a choice, and what can be said next. */
export function moveOn(npc: NpcDialog, talk: OpenDialog, choice: Choice): OpenDialog {
  if (leadsBack(choice)) {
    const { thumbnail = talk.thumbnail, ...start } = begin(npc);
    return { ...start, thumbnail };
  }
  const { node } = choice;
  const next = nextOf(npc, talk, choice);
  const choices = node.noBack || next.some(leadsBack) ? next : [...next, back];
  return {
    line: node.answer ?? '',
    choices,
    thumbnail: node.thumbnail ?? talk.thumbnail,
    video: node.video,
  };
}

/** The node at a path that came from outside; undefined when the record has none there. */
export function nodeAt(npc: NpcDialog, path: NodePath): NpcQuestion | undefined {
  let here: unknown = npc;
  for (const step of path.split('.')) {
    if (typeof here !== 'object' || here === null || !Object.hasOwn(here, step)) return undefined;
    here = (here as Record<string, unknown>)[step];
  }
  const found = here as Partial<NpcQuestion> | null;
  return /\.\d+$/.test(path) && typeof found?.question === 'string' ? (found as NpcQuestion) : undefined;
}
