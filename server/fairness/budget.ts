/**
 * What pages may hold of this server: each connection alone, and all that one person has open. Full rooms and large
 * offices stay far below; whoever is over it is refused, or their connection closed.
 */
const MEGABYTE = 2 ** 20;
const most = {
  /** Live queries and listeners. */
  listens: { one: 1000, all: 3000 },
  /** Characters of what live queries show. */
  shown: { one: 24 * MEGABYTE, all: 32 * MEGABYTE },
  /** Characters that were sent and have not been taken yet. */
  unsent: { one: 24 * MEGABYTE, all: 32 * MEGABYTE },
};

/** Characters that one question may read. */
export const MOST_READ = 12 * MEGABYTE;
/** Documents that one question may name. */
export const MOST_NAMED = 1000;
/** Documents that one step may change. The hosted form’s door takes no more. */
export const MOST_WRITTEN = 500;
/** Bytes that are kept of all live broadcasts of one person: several times what a page sends. */
export const MOST_ON_AIR = 32 * MEGABYTE;
/** Shorter answers aren't worth counting: they are taken at once. */
export const HEAVY = 16_384;

type Kind = keyof typeof most;
type Amounts = Record<Kind, number>;

const kinds = Object.keys(most) as Kind[];
const nothing = (): Amounts => ({ listens: 0, shown: 0, unsent: 0 });
/** What everybody holds with all their connections. */
const together = new Map<string, Amounts>();

/** When somebody last wanted too much. What else they asked for in that breath isn't even read. */
const refused = new Map<string, number>();
const BREATH = 1000;

function count(caller: string, kind: Kind, amount: number): void {
  const all = together.get(caller) ?? nothing();
  all[kind] += amount;
  if (kinds.some((each) => all[each])) together.set(caller, all);
  else together.delete(caller);
}

/** The share of one connection. */
export class Share {
  private readonly held = nothing();

  constructor(
    /** By which strangers are known apart. */
    readonly machine: string,
    private caller?: string,
  ) {}

  /** In whose line its work stands. */
  get whose(): string {
    return this.caller ?? this.machine;
  }

  get isKnown(): boolean {
    return this.caller !== undefined;
  }

  /** Somebody signed in or out. */
  belongTo(caller: string | undefined): void {
    for (const kind of kinds) {
      if (this.caller !== undefined) count(this.caller, kind, -this.held[kind]);
      if (caller !== undefined) count(caller, kind, this.held[kind]);
    }
    this.caller = caller;
  }

  /** False when that would be too much: nothing is held then. */
  hold(kind: Kind, amount: number): boolean {
    const { one, all } = most[kind];
    const others = this.caller === undefined ? 0 : (together.get(this.caller)?.[kind] ?? 0);
    if (this.held[kind] + amount > one || others + amount > all) {
      if (this.caller !== undefined) refused.set(this.caller, Date.now());
      return false;
    }
    this.change(kind, amount);
    return true;
  }

  get wantsTooMuch(): boolean {
    const time = this.caller === undefined ? undefined : refused.get(this.caller);
    if (time === undefined) return false;
    if (time > Date.now() - BREATH) return true;
    refused.delete(this.caller!);
    return false;
  }

  free(kind: Kind, amount: number): void {
    this.change(kind, -amount);
  }

  private change(kind: Kind, amount: number): void {
    this.held[kind] += amount;
    if (this.caller !== undefined) count(this.caller, kind, amount);
  }
}
