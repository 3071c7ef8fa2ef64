import { tabStorage } from './storage';
import { newId } from '../model/ids';

const KEY = 'wishes';
/** Whoever wishes for the same again so much later, in milliseconds, means another one. */
const MEANT = 1_800_000;

/** Wishes that were sent and have no answer yet, by the id under which they were. */
type Unanswered = Record<string, { wish: string; about: string; at: number }>;

/** What this page is waiting for right now: who wishes for the same meanwhile wants one more. */
const underWay = new Set<string>();

export interface Wish {
  /** The server knows the wish by it, and fulfils it once. */
  readonly request: string;
  /** To be called when it is over, with what the server said. Without an answer nobody knows what became of it. */
  end(answer?: 'done' | 'refused'): void;
}

/**
 * A wish keeps its id until it is answered, however often it is sent, and also when the page is loaded anew: the answer may
 * be lost and the wish fulfilled. Whoever presses again hears then what they would have heard. `about` names the thing that
 * it concerns: once something else has been done with that, the same wish is a new one.
 */
export function makeWish(wish: string, about = ''): Wish {
  const before = Object.entries(unanswered()).find(([id, one]) => one.wish === wish && !underWay.has(id));
  const request = before?.[0] ?? newId();
  underWay.add(request);
  keep({ ...unanswered(), [request]: { wish, about, at: Date.now() } });
  return {
    request,
    end(answer) {
      underWay.delete(request);
      if (!answer) return;
      const isOver = ([id, one]: [string, Unanswered[string]]) =>
        id === request || (answer === 'done' && about && one.about === about && !underWay.has(id));
      keep(Object.fromEntries(Object.entries(unanswered()).filter((entry) => !isOver(entry))));
    },
  };
}

function unanswered(): Unanswered {
  const kept = JSON.parse(tabStorage.getItem(KEY) ?? '{}') as Unanswered;
  return Object.fromEntries(Object.entries(kept).filter(([, { at }]) => Date.now() - at < MEANT));
}

function keep(wishes: Unanswered): void {
  tabStorage.setItem(KEY, JSON.stringify(wishes));
}
