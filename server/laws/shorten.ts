import type { Deed, Step } from './deeds';

/** Whether the same law is still broken by these steps alone. */
type Breaks = (steps: readonly Step[]) => Promise<boolean>;

/** Most that is tried: each time is a town of its own. */
const TRIES = 90;

/** The fewest steps that break a law as well; undefined where it isn't broken a second time. */
export async function shorten(steps: readonly Step[], breaks: Breaks): Promise<Step[] | undefined> {
  if (!(await breaks(steps))) return undefined;
  let tries = 0;
  let left = [...steps];
  const tryWith = async (fewer: Step[]) => {
    if (tries++ >= TRIES || !(await breaks(fewer))) return false;
    left = fewer;
    return true;
  };
  for (let size = Math.ceil(left.length / 2); ; size = Math.ceil(size / 2)) {
    // From the end: what comes late rests on what came before.
    for (let at = left.length - size; at > -size && left.length > 1; at -= size) {
      const from = Math.max(0, at);
      await tryWith([...left.slice(0, from), ...left.slice(at + size)]);
    }
    if (size <= 1) break;
  }
  for (let at = 0; at < left.length; at++)
    for (let lighter = true; lighter;) {
      lighter = false;
      for (const deed of partsOf(left[at]!))
        if ((lighter = await tryWith(left.with(at, { ...deed, who: left[at]!.who, at: left[at]!.at }))))
          break;
    }
  return left;
}

/** Less of the same. */
function partsOf(deed: Deed): Deed[] {
  if (deed.do === 'together') return deed.deeds;
  if (deed.do === 'write') return halves(deed.writes).map((writes) => ({ ...deed, writes }));
  if (deed.do !== 'many') return [];
  const { ids } = deed;
  if (typeof ids === 'number') return ids > 1 ? [{ ...deed, ids: ids >> 1 }] : [];
  return halves(ids).map((some) => ({ ...deed, ids: some }));
}

const halves = <T>(all: readonly T[]): T[][] =>
  all.length > 1 ? [all.slice(0, all.length >> 1), all.slice(all.length >> 1)] : [];
