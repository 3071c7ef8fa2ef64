import type { NpcDialog, NpcQuestion } from '../../../src/model/npc';
import type { Wording } from '../../../src/model/texts/wording';

/** The same in Portuguese, Spanish and English. */
export type Line = [pt: string, es: string, en: string];

/** Writes texts in three languages. What it gives back stands in the record; the others lie in the record's `wording`. */
export class Script {
  readonly wording: Wording[] = [];
  private nodes = 0;

  readonly say = (...[pt, es, en]: Line): string => {
    this.wording.push({ pt, es, en });
    return pt;
  };

  /** What can be said to a character, and the answer. */
  readonly ask = (question: Line, answer: Line, more: Partial<NpcQuestion> = {}): NpcQuestion => ({
    id: ++this.nodes,
    question: this.say(...question),
    answer: this.say(...answer),
    ...more,
  });

  readonly back = (...line: Line): NpcQuestion => ({ id: -1, question: this.say(...line) });
}

export type Character = NpcDialog & { name: string; company: string };
type Draft = Partial<NpcDialog> & Pick<Character, 'name' | 'company' | 'welcome' | 'questions'>;

/** A character's record; `write` gets what its lines are written with. */
export function character(id: string, write: (script: Script) => Draft): Character {
  const script = new Script();
  return { ...write(script), id, wording: script.wording };
}
