import { get, goOffline, goOnline, ref } from 'firebase/database';
import { getDocFromServer } from 'firebase/firestore';
import { documents } from '../catalogue';
import { DEFAULT_WORLD } from '../model/platform';
import type { Backend } from './connect';
import { documentRef } from './references';

/** How often a page asks whether its line still carries anything, and how long it waits for an answer. Milliseconds. */
const EVERY = 6000;
const PATIENCE = 8000;
/** The clock of a page that sleeps, as in a closed laptop, leaps. That of a page in the background goes by the minute. */
const STEP = 1000;
const LEAP = { seen: 15_000, hidden: 90_000 };
/** Whoever has just opened the laptop doesn't wait so long. */
const PATIENCE_AWAKE = 2000;
/** How long one look for the way back may take. */
const LOOK = 2000;
/** A browser keeps connections that nobody uses, and doesn't know either that they are dead: each look tries several. */
const AT_ONCE = 4;

/** How long the documents may take afterwards, until everything begins anew. */
const AGAIN = 4000;
/** What lies there unread is read in that time. */
const READING = 300;

/** Nobody may read it: to be refused is answer enough, and weighs least. */
const PULSE = 'pulse';
const HOME = documents.events().at(DEFAULT_WORLD);

type Line = Pick<Backend, 'documents' | 'documentsAt' | 'realtime'>;

const pause = (time: number) => new Promise<void>((end) => setTimeout(end, time));

/**
 * A line can fall silent without a word, as between two networks. The browser calls that online, and the backend's
 * client waits ever longer before it tries again. So the page is told as browsers tell of a lost network: `offline`, and
 * `online` as soon as the backend answers. Whoever follows these events is back at once, workers too.
 */
export async function watchLine(backend: Line): Promise<never> {
  for (;;) {
    const slept = await rest();
    // Each of the page's lines may be gone, whatever becomes of this one: whoever has one looks after it.
    if (slept) dispatchEvent(new Event('online'));
    // A refusal is an answer, too.
    const heard = get(ref(backend.realtime, PULSE)).catch(() => undefined);
    if (await arrives(heard, slept ? PATIENCE_AWAKE : PATIENCE)) continue;
    dispatchEvent(new Event('offline'));
    do await comeBack(backend);
    while (!(await arrives(getDocFromServer(documentRef(backend, HOME)), AGAIN)));
  }
}

/** Ends early when the page has slept. */
async function rest(): Promise<boolean> {
  for (let rested = 0; rested < EVERY; rested += STEP) {
    const before = Date.now();
    await pause(STEP);
    if (Date.now() - before > LEAP[document.hidden ? 'hidden' : 'seen']) return true;
  }
  return false;
}

async function comeBack({ realtime, documentsAt }: Line): Promise<void> {
  while (!(await reaches(documentsAt))) await pause(LOOK / 4);
  // A connection that is being made may hang as well.
  renewLine(realtime);
  dispatchEvent(new Event('online'));
}

/** The store ends what was held over the line of before. */
export function renewLine(realtime: Backend['realtime']): void {
  goOffline(realtime);
  goOnline(realtime);
}

const arrives = (answer: Promise<unknown>, patience: number): Promise<boolean> =>
  Promise.race([
    answer.then(
      () => true,
      () => false,
    ),
    // After a page stood still, its clock rings before it has read what has come.
    pause(patience)
      .then(() => pause(READING))
      .then(() => false),
  ]);

/** Connections that don't answer are closed, so that nothing else is sent over them. */
async function reaches(address: string): Promise<boolean> {
  const others = new AbortController();
  const late = setTimeout(() => others.abort(), LOOK);
  const ask = () => fetch(address, { method: 'OPTIONS', cache: 'no-store', signal: others.signal });
  try {
    await Promise.any(Array.from({ length: AT_ONCE }, ask));
    return true;
  } catch {
    return false;
  } finally {
    clearTimeout(late);
    others.abort();
  }
}
