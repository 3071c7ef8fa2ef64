import { done, json, post } from './declare';
import { id, optional, text, words } from './readers';

export const characterFunctions = {
  /**
   * Gives a character a key of its own for the service that thinks for it; an empty one takes it away. Nobody reads it
   * again. For whoever runs the character's company, or its event where it has none.
   */
  keepCharacterKey: post({ npc: id, key: text }, done),
  /** A typed question to a character that thinks for itself. The answer is null when it has none. */
  askCharacter: post({ npc: id, question: words, company: optional(id) }, json<{ answer: string | null }>()),
};
