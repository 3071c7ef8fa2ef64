import type { Settled } from '../../model/npc-dialog/settled';
import type { QuestNews } from '../../model/quests/news';
import { done, json, post } from './declare';
import { flag, id, list, number, oneOf, optional, text, words } from './readers';

/** The page's own id of the request: sent again with the same one, nothing is given or noted twice. */
const request = optional(id);

/**
 * Quests and characters. A page says what its user did; what that means, and what it brings, stands in the stored
 * records.
 */
export const questFunctions = {
  /** The user has chosen a node (`questions.0.questions.2`) of what a character says. */
  npcChoice: post(
    {
      ...{ npc: id, node: text, company: optional(id), language: optional(oneOf('pt', 'es', 'en')) },
      /** Where the user is. */
      room: optional(id),
      request,
    },
    json<QuestNews>(),
  ),
  /** The choices of a character that the user has no reason to take. */
  npcSettled: post({ npc: id, company: optional(id) }, json<Settled>()),
  /** A thing in a room gives a quest, takes down progress, or has a job tested. */
  questStep: post(
    {
      step: oneOf('give', 'associate', 'test'),
      quest: id,
      job: number,
      company: optional(id),
      room: optional(id),
      item: optional(id),
      /** What the thing fired: `onClick`, `onSuccess` … */
      trigger: optional(text),
      /** An entry of a checklist. */
      check: optional(number),
      /** Gives it anew, from the beginning. */
      restart: optional(flag),
      request,
    },
    json<QuestNews>(),
  ),
  /** The user has come into a room or one of its spaces. Each quest that this changes has its own news. */
  questArrival: post({ room: id, space: optional(text) }, json<QuestNews[]>()),
  /**
   * Whoever was here as a guest, as that session's token proves, has signed in: what they did as one is theirs, and so
   * is what they wrote with the people whom their device names.
   */
  keepGuestQuests: post({ guest: words, talkedTo: optional(list(id)) }, done),
  /** The ticks of a checklist job; `done` when the user wants to hear whether they are right. */
  questTicks: post(
    { quest: id, job: number, ticks: list(flag), done: optional(flag), request },
    json<QuestNews>(),
  ),
  /** What in the user's copy can't be done any more, with the reason: a room, a character or a thing has gone. */
  questObstacles: post(
    { quest: id },
    json<{ job: number; gone: 'room' | 'character' | 'thing' | 'chance' }[]>(),
  ),
};
