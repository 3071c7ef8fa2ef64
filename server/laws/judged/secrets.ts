import type { FunctionName } from '../../../src/catalogue';
import type { Deed } from '../deeds';
import { familyOf, labelOf } from '../told';
import type { Law } from '.';

/** Functions that tell on purpose what can't be read where it stands. */
const told: { [F in FunctionName]?: string } = {
  getTaskCard: 'Whoever is handed a card of a task board reads what is on it.',
};

/** What is hidden stays so: in answers and refusals, in counts, and for those who have listened since it was open. */
export const secrets =
  (): Law =>
  ({ step, answer, heard, stage }) => {
    if (answer.text.startsWith('DIFFERS'))
      return [[`secrets: ${labelOf(step)} tells what is there`, answer.text]];
    const isMeant = callsIn(step).some((name) => name in told);
    const text = stage.isStranger(step.who) && !isMeant ? answer.text : '';
    for (const [said, way] of [
      [text, `by ${labelOf(step)}`],
      [heard, 'by listening on'],
    ] as const) {
      const found = stage.secrets.in(said);
      if (found) return [[`secrets: ${familyOf(found[1])} ${way}`, around(said, found[0])]];
    }
    return [];
  };

const callsIn = (deed: Deed): string[] => {
  if (deed.do === 'call') return [deed.name];
  if (deed.do === 'many') return callsIn(deed.deed);
  return deed.do === 'together' ? deed.deeds.flatMap(callsIn) : [];
};

function around(text: string, mark: string): string {
  const at = text.indexOf(mark);
  return text.slice(Math.max(0, at - 200), at + mark.length + 40);
}
