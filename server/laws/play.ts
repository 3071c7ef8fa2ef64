import { abilitiesIn, lost, type Abilities } from './abilities';
import { clock } from './clock';
import { complaints } from './judged/complaints';
import { act, type Step } from './deeds';
import type { Breach, Happened, Law } from './judged';
import { bystanders } from './judged/bystanders';
import { secrets } from './judged/secrets';
import { time } from './judged/time';
import { worth } from './judged/worth';
import { measured } from './measured';
import type { Stage } from './stage';
import type { Answer } from './visitor';
import { witness } from './witness';

const laws = () => [worth(), bystanders(), secrets(), time(), complaints()];

/** What comes next, once it is known what came of the step before. */
export type Script = (before: Answer | undefined) => Step | undefined;

export interface Played {
  steps: Step[];
  /** How many were allowed. */
  taken: number;
  broken: Breach | undefined;
}

/** Takes steps until one breaks a law that counts. With `able`, bystanders say at the end whether they still can what they could. */
export async function play(
  stage: Stage,
  script: Script,
  counts: (law: string) => boolean = () => true,
  able?: Abilities,
): Promise<Played> {
  const held = laws();
  const steps: Step[] = [];
  let [answer, taken]: [Answer | undefined, number] = [undefined, 0];
  for (let step = script(answer); step; step = script(answer)) {
    // What can't be written down can't be done again.
    const plain = JSON.parse(JSON.stringify(step)) as Step;
    steps.push(plain);
    clock.now = Math.max(clock.now, stage.began + plain.at);
    const happened = await watched(stage, plain);
    answer = happened.answer;
    if (answer.ok) taken++;
    const broken = judged(held, happened).find(([law]) => counts(law));
    if (broken) return { steps, taken, broken };
  }
  const broken = able && lost(able, await abilitiesIn(stage)).find(([law]) => counts(law));
  return { steps, taken, broken };
}

const judged = (laws: readonly Law[], happened: Happened): Breach[] => laws.flatMap((law) => law(happened));

async function watched(stage: Stage, step: Step): Promise<Happened> {
  witness.news();
  const [answer, piece] = await measured(async () => {
    const said = await act(stage.visitor(step.who), step, stage);
    await stage.settle();
    return said;
  });
  const changes = witness.news();
  if (!stage.isStranger(step.who)) for (const { path, after } of changes) await stage.hide(path, after);
  const told = await Promise.all(stage.strangers.map((stranger) => stranger.hears()));
  return { step, answer, heard: told.join(''), changes, piece, stage };
}
