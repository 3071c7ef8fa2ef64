import { abilitiesIn, type Abilities } from './abilities';
import { Chance } from './chance';
import type { Step } from './deeds';
import type { Breach } from './judged';
import { play, type Script } from './play';
import { strangersIn } from './script';
import { shorten } from './shorten';
import { Founded, SPAN, type Stage } from './stage';

export interface Found {
  seed: number;
  breach: Breach;
  /** The fewest that break the law; all of them where it wasn't broken again. */
  steps: Step[];
  isSure: boolean;
}

/** A busy machine takes longer now and then. A server that works too long does so each time: it is tried so often. */
const TIMES = 3;

/** Lets strangers into one town after the other, and tells each law that they break once, with the fewest steps. */
export class Hunt {
  steps = 0;
  taken = 0;
  private readonly known = new Set<string>();

  private constructor(
    private readonly town: Founded,
    private readonly able: Abilities,
  ) {}

  static async begin(): Promise<Hunt> {
    const town = await Founded.now();
    const stage = await town.open();
    const able = await abilitiesIn(stage);
    await stage.close();
    return new Hunt(town, able);
  }

  /** Plays the same seed again until it breaks nothing new. */
  async *run(seed: number, length: number): AsyncGenerator<Found> {
    /** What took long because the machine was busy. */
    const excused = new Set<string>();
    for (;;) {
      const isNew = (law: string) => !excused.has(law) && !this.isKnown(law);
      const script = (stage: Stage) => strangersIn(stage, new Chance(seed), length);
      const { broken, steps, began } = await this.play(script, isNew);
      if (!broken) return;
      const [law] = broken;
      const isTime = law.startsWith('time');
      const breaks = async (fewer: readonly Step[]) => {
        for (let times = isTime ? TIMES : 1; times; times--) {
          const again = (stage: Stage) => asWritten(fewer, began, stage.began);
          if (!(await this.play(again, (each) => each === law)).broken) return false;
        }
        return true;
      };
      const short = await shorten(steps, breaks);
      if (isTime && !short) {
        excused.add(law);
        continue;
      }
      this.known.add(law);
      yield { seed, breach: broken, steps: short ?? steps, isSure: short !== undefined };
    }
  }

  /** What two do at once may be broken by one of them alone. */
  private isKnown(law: string): boolean {
    const [what, way = ''] = law.split(' by ');
    return this.known.has(law) || way.split(' & ').some((one) => this.known.has(`${what} by ${one}`));
  }

  private async play(scriptFor: (stage: Stage) => Script, counts: (law: string) => boolean) {
    const stage = await this.town.open();
    try {
      const played = await play(stage, scriptFor(stage), counts, this.able);
      this.steps += played.steps.length;
      this.taken += played.taken;
      return { ...played, began: stage.began };
    } finally {
      await stage.close();
    }
  }

  close(): void {
    this.town.close();
  }
}

/** The same steps in another town. Times and ids in them count from its beginning. */
function asWritten(steps: readonly Step[], from: number, to: number): Script {
  const text = JSON.stringify(steps).replace(/\d{13}/g, (digits) => {
    const after = Number(digits) - from;
    return after >= 0 && after < SPAN ? String(to + after) : digits;
  });
  const left = JSON.parse(text) as Step[];
  return () => left.shift();
}
