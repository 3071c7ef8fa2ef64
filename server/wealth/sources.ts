import type { Reason } from '../../src/model/ledger';

/**
 * Where worth comes from: in all other deals things and money only pass from one to another. The laws hold the ledger, and
 * all that is stored, to this list.
 */
export const sources: { readonly [R in Reason]?: string } = {
  start: 'What a world and its people begin with.',
  card: 'Somebody has paid for it outside.',
  vendor: 'The platform’s own shop makes what it sells.',
  plot: 'A plot that is laid out or built on gets its deed.',
  reward: 'Quests and characters give what their world promises.',
  craft: 'Work turns things into others, by a recipe.',
  practice: 'A skill grows by being used.',
  transfer: 'A world hands out its own tokens, and a room’s maker its keys.',
};
