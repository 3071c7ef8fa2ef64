import { labelOf } from '../told';
import type { Law } from '.';

const said: string[] = [];

/**
 * Records that people have filled with nonsense are read all the same: the server says so once for each. And what somebody
 * does is done also when they keep so much already that others can't be told.
 */
const MEANT = /can't be read and is left out|is not told what was done/;

for (const way of ['error', 'warn'] as const)
  console[way] = (...words: unknown[]) => {
    const text = words.map((word) => (word instanceof Error ? word.stack : String(word))).join(' ');
    if (!MEANT.test(text)) said.push(text);
  };

/** Whoever runs the machine needn't hear of what strangers try: what they do ends in an answer, not in a fault. */
export const complaints = (): Law => {
  said.length = 0;
  return ({ step }) =>
    said.splice(0).map((text) => {
      const short = text.replace(/\d+/g, 'N').split('\n', 1)[0]!.slice(0, 90);
      return [`complaints: ${short} by ${labelOf(step)}`, text.slice(0, 600)];
    });
};
