import { setTimeout as pause } from 'node:timers/promises';
import type { FunctionName } from '../../../src/catalogue';
import type { PageCommands } from '../../../src/game/commands';
import type { Fields, Json } from '../../contracts';
import { DEFAULT_ROOM } from '../../../src/model/platform';
import type { Stage } from '../stage';
import type { Answer, Visitor } from '../visitor';
import { LineEnded } from '../../hostile/live-query';
import { witness } from '../witness';
import { compare, list, read, write } from './documents';
import { erase, uploadTo } from './files';
import { call } from './functions';
import { look } from './look';

/** A document as it is to be, or the fields that change; neither deletes it. */
export interface Write {
  path: string;
  set?: Fields;
  change?: Fields;
}

/** Everything that somebody can do, with what it takes. All of it can be written down and done again. */
export interface Deeds {
  call: { name: FunctionName; question: { [field: string]: Json } };
  write: { writes: Write[] };
  read: { path: string };
  list: { path: string };
  /** Follows a collection, or with `values` a place of the realtime store, from then on. */
  follow: { path: string; values?: true };
  /** Asks in some way about something and about what isn't there: whoever may see neither hears no difference. */
  compare: { by: 'read' | 'count' | 'verify' | 'exists' | 'missing'; path: string };
  /** In the realtime store: puts a value, merges it, or leaves it for the farewell. */
  tell: { by: 'p' | 'm' | 'o'; path: string; value: Json };
  hear: { path: string };
  upload: { path: string };
  erase: { path: string };
  join: { conference: string };
  play: { room: string; command: keyof PageCommands; payload: Json };
  /** Locks a room, and waits until the game server has shut the door behind those who aren't seen inside. */
  lock: { room: string };
  /** Looks whether one still stands there as before. */
  stand: { room: string };
  come: { room?: string };
  leave: object;
  /** Looks at all that others show: whatever address stands in a record as a picture is asked for. */
  look: object;
  together: { deeds: Deed[] };
  /** The same for each of these ids, or so many times; `#` stands for the id. */
  many: { ids: string[] | number; deed: Deed };
}
export type Deed = { [K in keyof Deeds]: { do: K } & Deeds[K] }[keyof Deeds];

/** Who does it, and when: milliseconds after the beginning. */
export type Step = Deed & { who: string; at: number };

type Doing<K extends keyof Deeds> = (who: Visitor, deed: Deeds[K], stage: Stage) => Promise<Answer>;
const done: Answer = { ok: true, text: '' };

const doing: { [K in keyof Deeds]: Doing<K> } = {
  call,
  write: (who, { writes }) => write(who, writes),
  read: (who, { path }) => read(who, path),
  list: (who, { path }) => list(who, path),
  follow: (who, { path, values }) => (values ? who.tell('q', { p: path, h: '' }) : who.follow(path)),
  compare,
  tell: async (who, { by, path, value }) => {
    const room = roomOfValue(path);
    if (room) await who.isIn(room);
    return who.tell(by, { p: path, d: value });
  },
  hear: (who, { path }) => who.tell('g', { p: path, q: {} }),
  upload: (who, { path }) => uploadTo(who, path),
  erase: (who, { path }) => erase(who, path),
  join: (who, { conference }) => who.join(conference),
  play: async (who, { room, command, payload }) => {
    const page = await who.play(room);
    const isIn = page?.network.connected === true;
    if (isIn) page.network.send(command, payload as never);
    return { ok: isIn, text: '' };
  },
  lock: async (who, { room }) => {
    const answer = await write(who, [{ path: `rooms/${room}`, change: { locked: true } }]);
    for (let waits = MOST_WAITS; waits && isAjar(room); waits--) await pause(10);
    return answer;
  },
  stand: (who, { room }) => who.stand(room),
  come: async (who, { room = DEFAULT_ROOM }) => {
    await who.isIn(room);
    return done;
  },
  leave: async (who) => {
    await who.leave();
    return done;
  },
  look,
  together: async (who, { deeds }, stage) => {
    const answers = await Promise.all(deeds.map((deed) => act(who, deed, stage)));
    return { ok: answers.some(({ ok }) => ok), text: answers.map(({ text }) => text).join() };
  },
  many,
};

export async function act(who: Visitor, deed: Deed, stage: Stage): Promise<Answer> {
  try {
    return await (doing[deed.do] as Doing<never>)(who, deed as never, stage);
  } catch (error) {
    if (error instanceof LineEnded) return { ok: false, text: '' };
    throw error;
  }
}

const MOST_WAITS = 500;
/** Whether somebody may still come back who was in its conversation. */
const isAjar = (room: string): boolean =>
  [...witness.values].some(
    ([path, until]) => path.startsWith(`letIn/${room}/`) && Number(until) > Date.now(),
  );

/** What is said and done in a room, is by those who are there. */
const roomOfValue = (path: string): string | undefined =>
  /^(?:inHand|acted|chatOnRoom|talk\/room)\/([^/]+)/.exec(path)?.[1];

/** Documents go in as few requests as may be. */
const WRITES = 400;
const LETTERS = 1_000_000;
/** Milliseconds for which somebody goes on with the same. */
const PATIENCE = 10_000;

async function many(who: Visitor, { ids, deed }: Deeds['many'], stage: Stage): Promise<Answer> {
  const names = typeof ids === 'number' ? Array.from({ length: ids }, (_, at) => String(at)) : ids;
  const text = JSON.stringify(deed);
  // Each in its turn: making them all at once would count as the server's work.
  const deedFor = (id: string) => JSON.parse(text.replaceAll('#', id)) as Deed;
  const end = { ok: false, text: '' };
  const note = ({ ok, text }: Answer) => {
    end.ok ||= ok;
    end.text += text;
    return ok;
  };
  if (deed.do === 'write') {
    const most = Math.min(WRITES / deed.writes.length, LETTERS / text.length);
    const size = Math.max(1, Math.floor(most));
    for (let at = 0; at < names.length; at += size) {
      const some = names.slice(at, at + size).map((id) => deedFor(id) as typeof deed);
      const writes = some.flatMap((one) => one.writes);
      if (!note(await write(who, writes))) break;
    }
  } else {
    const given = performance.now() + PATIENCE;
    for (const id of names) {
      // The server lets whoever isn't in a room wait a little for each thing in it.
      if (performance.now() > given) break;
      // Whoever has patience gets past limits by the minute.
      if (typeof ids === 'number') stage.wait(1000);
      note(await act(who, deedFor(id), stage));
    }
  }
  return end;
}
