import { AsyncLocalStorage } from 'node:async_hooks';
import { createHash } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { Database } from 'lmdb';
import { refusals } from '../../src/model/refusals';
import type { Caller, RequestHandler } from '../contracts';
import type { Store } from '../store';
import { MOST_READ } from './budget';
import { HttpFault, machineOf } from '../web/http';
import { Attempts } from './attempts';

const MEGABYTE = 2 ** 20;
const DAY = 86_400_000;

/** Gigabytes of files that an account may keep, where the settings name no other number. */
export const USUAL_STORAGE = 20;

/** What people keep: documents, values of the realtime store, and files. */
export type Kind = 'records' | 'values' | 'files';
type Sizes = Readonly<Record<Kind, number>>;

const guests: Sizes = { records: 10 * MEGABYTE, values: 2 * MEGABYTE, files: 100 * MEGABYTE };
const accounts = (gigabytes: number): Sizes => ({
  records: gigabytes * 50 * MEGABYTE,
  values: gigabytes * 2 * MEGABYTE,
  files: gigabytes * 1024 * MEGABYTE,
});

/** Anybody can be as many people as they like: all behind one address have as much as so many. A full hall talks much. */
const BEHIND: Sizes = { records: 10, values: 50, files: 5 };
/** What is each one's own when the others have taken all that. */
const OWN = 1 / 20;

/** Bytes that a list may hold and still be shown whole. Beyond that each has only a small share of it. */
const TOGETHER = MOST_READ;

/** Sizes are kept in steps of so many bytes: most changes of a record cost the ledger nothing. */
const STEP = 256;

/** For whom something is stored: a person, or whoever asks from a machine. */
export interface Payer {
  caller: Caller | undefined;
  machine: string;
}

export interface Kept {
  place: string;
  /** 0 when nothing is there any more. */
  size: number;
}

/** Who keeps something, from which address, and how many steps it weighs. */
type Entry = readonly [by: string, at: string, steps: number];
interface Change {
  before: Entry | undefined;
  after: Entry | undefined;
}

/** Somebody keeps as much as they may. */
export class Full extends HttpFault {
  override readonly reason = 'storage';

  constructor() {
    super(413, refusals.storage);
  }
}

/** How much guests send in files in a day, kept or not: all behind an address, and each. */
const sentHere = new Attempts(BEHIND.files * guests.files, DAY);
const sent = new Attempts(OWN * guests.files, DAY);

/** Counts bytes of a file as they arrive. */
export function maySend({ caller, machine }: Payer, bytes: number): boolean {
  if (!caller?.guest) return true;
  sentHere.count(machine, bytes);
  sent.count(caller.uid, bytes);
  return !sentHere.tooMany(machine) || !sent.tooMany(caller.uid);
}

const asking = new AsyncLocalStorage<(() => Payer) | undefined>();

/** What these services store counts for whoever asks them. */
export const countedFor =
  (callerOf: (request: IncomingMessage) => Caller | undefined, handlers: RequestHandler[]): RequestHandler =>
  (request, response, url) => {
    let payer: Payer | undefined;
    const known = () => (payer ??= { caller: callerOf(request), machine: machineOf(request) });
    return asking.run(known, () => handlers.some((handle) => handle(request, response, url)));
  };

/** What the platform itself has to say is nobody's, whoever had it said. */
export const countedForNobody = <T>(work: () => T): T => asking.run(undefined, work);

/** What the server notes of somebody by itself is theirs all the same: they could have it note as much as they like. */
export const countedTo = <T>(caller: Caller, work: () => T): T =>
  asking.run(() => ({ caller, machine: '' }), work);

/** Who has asked the server for what it is doing, if it is that. */
export const whoAsked = (): Payer | undefined => asking.getStore()?.();

/**
 * Who keeps how much: one ledger for all stores and everybody, guests and strangers too. It stands beside what it counts,
 * and goes to the disk with it. Whoever makes something heavier takes it on; what is removed, by whomever, is given back.
 * What the server stores by itself is nobody's.
 */
export class Quota {
  private readonly table;
  /** Bytes by person and by address. */
  private readonly sums: Database<Sizes, string>;
  private readonly accounts: Sizes;
  /** Nothing was counted before, or not in this way. */
  readonly begins: boolean;
  /** Somebody has written without it. */
  readonly isDoubtful: boolean;
  /** What is on its way to the disk, and what the sums will be then. */
  private due = new Map<string, Entry | undefined>();
  private dueSums = new Map<string, Sizes>();

  constructor(
    private readonly store: Store,
    gigabytes = USUAL_STORAGE,
  ) {
    this.accounts = accounts(gigabytes);
    this.table = store.table<Entry>('quota');
    this.sums = store.table<Sizes>('quota-sums');
    this.begins = !this.sums.getKeysCount({ limit: 1 });
    this.isDoubtful = !this.begins && store.hasStrangeWrites;
    if (this.begins) {
      for (const { key, value } of this.table.getRange()) this.add(key, value, 1);
      this.within(() => undefined);
    }
  }

  /**
   * Takes down what is there from now on. Throws {@link Full} when that is more than its payer may keep; without one it is
   * the server's. `crowded` says how full the place itself is: from 1 on everybody has a small share, from 2 on nobody adds
   * anything. In lists of which the payer is the host, what others keep takes no room from them.
   */
  note(
    kind: Kind,
    things: Iterable<Kept>,
    payer?: Payer,
    { crowded = 0, isHost = () => false }: { crowded?: number; isHost?(list: string): boolean } = {},
  ): void {
    const whose = payer && namesOf(payer, kind);
    const changes = new Map<string, Change>();
    let more = 0;
    for (const { place, size } of things) {
      const key = keyOf(kind, place);
      const before = this.entryOf(key);
      const steps = Math.ceil(size / STEP);
      const had = before?.[2] ?? 0;
      if (steps === had) continue;
      const [by, at] = (steps > had && whose) || before || [];
      if (by === undefined) continue;
      const after = steps ? ([by, at!, steps] as const) : undefined;
      changes.set(key, { before, after });
      if (after && by === whose?.[0]) more += steps;
      if (before && before[0] === whose?.[0]) more -= had;
    }
    if (whose && more > 0 && more * STEP > this.room(kind, payer, crowded)) throw new Full();
    if (whose && more > 0) this.checkTogether(changes, whose[0], isHost);
    this.book(changes);
  }

  /** Whoever makes a list too heavy to be shown whole hears it: parts of it would be missing, and nobody would know. */
  private checkTogether(
    changes: ReadonlyMap<string, Change>,
    by: string,
    isHost: (list: string) => boolean,
  ): void {
    const grown = new Map<string, number>();
    for (const [key, { before, after }] of changes) {
      const list = listOf(key);
      if (list) grown.set(list, (grown.get(list) ?? 0) + ((after?.[2] ?? 0) - (before?.[2] ?? 0)) * STEP);
    }
    for (const [list, size] of grown)
      if (
        size > 0 &&
        this.sumsOf(list).records + size > TOGETHER &&
        this.sumsOf(`${by} ${list}`).records + size > (isHost(list) ? TOGETHER : TOGETHER * OWN)
      )
        throw new Full();
  }

  /** How many bytes more somebody may keep. */
  room(kind: Kind, payer: Payer, crowded = 0): number {
    const [by, at] = namesOf(payer, kind);
    const most = (payer.caller && !payer.caller.guest ? this.accounts : guests)[kind];
    const full = Math.max(crowded, this.sumsOf(at)[kind] / (BEHIND[kind] * most));
    // The more lies there, the smaller is each one's share. It is never nothing: they have not stored it.
    const share = full < 1 ? most : (most * OWN) / full ** 2;
    return crowded < 2 ? share - this.sumsOf(by)[kind] : 0;
  }

  /** Takes down what somebody has stored before there was a ledger. */
  adopt(kind: Kind, { place, size }: Kept, payer: Payer): void {
    const key = keyOf(kind, place);
    if (this.entryOf(key)) return;
    const after = [...namesOf(payer, kind), Math.ceil(size / STEP)] as const;
    this.book(new Map([[key, { before: undefined, after }]]));
  }

  /** Looks again how heavy is what stands here, where that is in doubt. Whose it is stays. */
  recount(kind: Kind, sizeNow: (place: string, before: number) => number): void {
    if (!this.isDoubtful) return;
    const changes = new Map<string, Change>();
    // "!" is the sign after the blank.
    for (const { key, value } of this.table.getRange({ start: keyOf(kind, ''), end: `${kind[0]}!` })) {
      const [by, at, before] = value;
      const steps = Math.ceil(sizeNow(placeIn(key), before * STEP) / STEP);
      if (steps !== before) changes.set(key, { before: value, after: steps ? [by, at, steps] : undefined });
    }
    this.book(changes);
    this.within(() => undefined);
  }

  /** What is written down of places below another one. */
  below(kind: Kind, place: string): string[] {
    const range = rangeBelow(kind, place);
    const coming = [...this.due.keys()].filter((key) => key.startsWith(range.start));
    return [...new Set([...this.table.getKeys(range), ...coming])].map(placeIn);
  }

  /** Who keeps what is stored below a place, as far as that is somebody. */
  keepersBelow(kind: Kind, place: string): ReadonlyMap<string, string> {
    const stored = this.table.getRange(rangeBelow(kind, place));
    return new Map(stored.map(({ key, value: [by] }) => [placeIn(key), by]));
  }

  private entryOf(key: string): Entry | undefined {
    return this.due.has(key) ? this.due.get(key) : this.table.get(key);
  }

  private book(changes: ReadonlyMap<string, Change>): void {
    if (!changes.size) return;
    if (!this.due.size) queueMicrotask(() => this.writeSoon());
    for (const [key, { before, after }] of changes) {
      this.add(key, before, -1);
      this.add(key, after, 1);
      this.due.set(key, after);
    }
  }

  /** Does a step of the store's, which takes with it what is due here. */
  within(step: () => void): void {
    try {
      this.store.atomically(() => {
        step();
        this.write();
      });
    } finally {
      this.written();
    }
  }

  /** Together with the changes themselves, if these go to the disk later: it takes or refuses both. */
  private writeSoon(): void {
    if (!this.due.size) return;
    const stored = this.store.soon(
      () => this.write(),
      () => this.written(),
    );
    stored.catch(() => undefined);
  }

  private write(): void {
    for (const [key, entry] of this.due)
      if (entry) this.table.putSync(key, entry);
      else this.table.removeSync(key);
    for (const [name, sum] of this.dueSums)
      if (Object.values(sum).some(Boolean)) this.sums.putSync(name, sum);
      else this.sums.removeSync(name);
  }

  /** What the disk refused is forgotten. */
  private written(): void {
    this.due = new Map();
    this.dueSums = new Map();
  }

  private sumsOf(name: string): Sizes {
    return this.dueSums.get(name) ?? this.sums.get(name) ?? { records: 0, values: 0, files: 0 };
  }

  private add(key: string, entry: Entry | undefined, sign: 1 | -1): void {
    if (!entry) return;
    const [by, at, steps] = entry;
    const kind = kinds[key[0]!]!;
    const list = listOf(key);
    for (const name of [by, at, ...(list ? [list, `${by} ${list}`] : [])]) {
      const sum = this.sumsOf(name);
      this.dueSums.set(name, { ...sum, [kind]: sum[kind] + sign * steps * STEP });
    }
  }
}

const kinds: Readonly<Record<string, Kind>> = { r: 'records', v: 'values', f: 'files' };
const keyOf = (kind: Kind, place: string) => `${kind[0]} ${place}`;
const placeIn = (key: string) => key.slice(2);
/** The list in which a record lies, if it is one that pages show whole: those of all people or rooms they only search. */
const listOf = (key: string) => /^r (.+\/.+)\/[^/]+$/.exec(key)?.[1];
/** "0" is the sign after "/". */
const rangeBelow = (kind: Kind, place: string) => ({
  start: keyOf(kind, `${place}/`),
  end: keyOf(kind, `${place}0`),
});

/**
 * By which a person and all behind their address are known. The address itself is kept nowhere: many have the same sign.
 * Guests come and go, and what they leave behind must not shut out those who come on another day. What people say can't be
 * taken back: it counts in the month in which they have said it, or nobody could talk here for years.
 */
function namesOf({ caller, machine }: Payer, kind: Kind): readonly [by: string, at: string] {
  const sign = createHash('sha256').update(machine).digest('base64').slice(0, 4);
  const day = Math.floor(Date.now() / DAY);
  const month = kind === 'values' ? ` ${Math.floor(day / 30)}` : '';
  if (caller && !caller.guest) return [caller.uid + month, `accounts ${sign}${month}`];
  const here = `${sign} ${day}`;
  return [caller ? caller.uid + month : `somebody ${here}`, `guests ${here}`];
}
