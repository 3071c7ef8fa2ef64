import { json, post } from './declare';
import { id, optional, words } from './readers';

export const characterFunctions = {
  /** A typed question to a character that thinks for itself. The answer is null when it has none. */
  askCharacter: post({ npc: id, question: words, company: optional(id) }, json<{ answer: string | null }>()),
};
