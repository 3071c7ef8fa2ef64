import { askCharacter } from '../../backend/ask-character';
import { call } from '../../backend/call';
import {
  Conversation,
  manners,
  reword,
  saidIn,
  spokenIn,
  type NodePath,
  type Step,
} from '../../model/npc-dialog';
import { readParam } from '../../model/actions';
import type { NpcDialog, NpcQuestion } from '../../model/npc';
import type { QuestDocument } from '../../model/quests/records';
import { safeUrl } from '../../model/safe-url';
import type { SpaceId } from '../../model/same-space';
import { languageOf } from '../../model/user';
import { Entity } from '../../engine/core';
import { doTrigger } from '../actions/trigger';
import type { Figure } from '../characters/crowd/figure';
import type { Client } from '../client/client';
import { goToRoom } from '../entry/go';
import { DialogPanel } from '../panels/dialog-panel';
import { MediaPanel } from '../panels/media-panel';
import { dialogOf } from '../../backend/dialog-of';
import { panelWord } from '../panels/words';
import { ownQuest } from './own-quest';

export interface Partner {
  npcId: string;
  company?: string;
  /** Whoever was clicked; nobody when a space speaks to those who enter it. */
  target?: object;
  /** The shell has the talk when there is more to it than words. */
  toShell(): void;
}

const opening = new WeakSet<Client>();

/** Opens the talk with a character in the world. While another panel is open nothing happens. */
export async function converse(client: Client, partner: Partner): Promise<void> {
  const { npcId, company, target, toShell } = partner;
  if (client.panels.open || opening.has(client)) return;
  const { room } = client;
  opening.add(client);
  try {
    const record = await dialogOf(npcId, company);
    if (client.room !== room || client.panels.open) return;
    // A shop and a talk that isn't for the world have windows of their own.
    if ((record.novr || record.owner) && client.hasShell) return toShell();
    // Asked before anything is said: nobody sees a choice that isn't theirs yet.
    const gate = record.writTest;
    const quest = gate?.onFail ? await ownQuest(gate.group) : undefined;
    if (client.room !== room || client.panels.open) return;
    await talkTo(client, record, { company, target, quest });
  } catch (error) {
    console.warn(`The character ${npcId} has nothing to say.`, error);
    void client.notices.tell({ title: '', text: panelWord('lost', client.page.lg) });
  } finally {
    opening.delete(client);
  }
}

interface Circumstances extends Pick<Partner, 'company' | 'target'> {
  /** The user's copy of the quest that the talk is tied to. */
  quest: QuestDocument | undefined;
}

async function talkTo(
  client: Client,
  record: NpcDialog,
  { company, target, quest }: Circumstances,
): Promise<void> {
  const npc = spokenIn(record, languageOf(client.page.lg));
  const speaker = (target as { figure?: Figure } | undefined)?.figure;
  const name = npc.name ?? (target as { name?: string } | undefined)?.name ?? '';
  const ask = npc.isAI ? (question: string) => askCharacter({ id: npc.id, company }, question) : undefined;
  let panel: DialogPanel | undefined;
  let draw = () => {};
  const conversation: Conversation = new Conversation(npc, manners.panel, {
    changed() {
      const ahead = conversation.talk.choices.flatMap(({ node }) => leadsInto(node));
      if (ahead.length) client.visit.emit('expected', ahead);
      draw();
    },
    effects: (node) => carryOut(client, npc.id, node, company),
    go: (step) => go(client, step, () => panel?.close()),
    settled: () => call('npcSettled', { npc: npc.id, ...(company && { company }) }),
  });
  const { room } = client;
  await conversation.lookBack();
  if (client.room !== room || client.panels.open) return;
  conversation.admit(quest);
  // A choice may do whatever a thing does when it is clicked.
  const chosen = ({ triggers }: NpcQuestion) => {
    if (triggers?.onClick?.length) doTrigger(client, { ...(target ?? {}), triggers }, 'onClick');
    else if (panel && !panel.destroyed) showFilm(() => panel?.close());
  };
  const speak = () => {
    panel = new DialogPanel(client, { name, speaker, voice: npc.voice, ask, chosen }, (changed) => {
      draw = changed;
      return conversation;
    });
    const reworded = client.on('reworded', () => {
      const language = languageOf(client.page.lg);
      reword(npc, language);
      conversation.say(saidIn(npc.wording, language, conversation.talk.line));
    });
    panel.keep(() => client.off(reworded));
    if (target instanceof Entity) target.keep(() => panel?.close());
  };
  /** Films stand alone before the world; afterwards the talk goes on where it was. */
  const showFilm = (before?: () => void): boolean => {
    const video = safeUrl(conversation.talk.video);
    if (!video) return false;
    before?.();
    const { room } = client;
    const afterwards = () => client.room === room && !client.panels.open && speak();
    new MediaPanel(client, { video, text: conversation.talk.line, afterwards });
    return true;
  };
  if (!showFilm()) speak();
}

/** The spaces of this room that a choice takes the user to. */
const leadsInto = ({ triggers }: NpcQuestion): SpaceId[] =>
  (triggers?.onClick ?? []).flatMap((action) => {
    const door = action.kind === 'door' ? readParam('door', action.param) : undefined;
    return door?.kind === 'teleport' && door.space !== '' ? [door.space] : [];
  });

/** Choices that the shell is carrying out, by character and place in the record. */
const chosen = new WeakMap<Client, Map<string, (done: boolean | string) => void>>();

/** Gifts and quests are the server's: told is only which choice it was. */
async function carryOut(
  client: Client,
  npc: string,
  node: NodePath,
  company?: string,
): Promise<boolean | string> {
  if (client.hasShell) return haveCarriedOut(client, npc, node, company);
  const language = languageOf(client.page.lg);
  const { line } = await call('npcChoice', {
    npc,
    node,
    language,
    room: client.room.id,
    ...(company && { company }),
  });
  return line ?? true;
}

/** The shell also tells what came of it. */
function haveCarriedOut(
  client: Client,
  npc: string,
  node: NodePath,
  company?: string,
): Promise<boolean | string> {
  let waiting = chosen.get(client);
  if (!waiting) {
    const all = (waiting = new Map<string, (done: boolean | string) => void>());
    chosen.set(client, all);
    client.inbox.take('npcChosen', (_client, answer) => {
      const name = `${answer.npc} ${answer.node}`;
      all.get(name)?.(answer.line ?? answer.done);
      all.delete(name);
    });
  }
  const answers = waiting;
  return new Promise((resolve) => {
    answers.set(`${npc} ${node}`, resolve);
    client.postMessage('npcChoice', { npc, node, company });
  });
}

function go(client: Client, step: Step, close: () => void): void {
  close();
  if (step.to === 'room') goToRoom(client, step.room);
  else if (step.to === 'place') {
    const { at } = client.pose;
    client.pose.jump(step.x, step.y, step.z ?? at.z);
  }
}
