export type Opener = (given: object) => unknown;

interface Entry {
  open?: Opener;
  close?: () => unknown;
  /** Callers who came before the component did. They share one call, with what the last of them hands over. */
  waiting?: { there: Promise<void>; tell: () => void; given: object };
}

/**
 * Which component answers to which documented id. An id names either a dialog's element (`profileModal`) or a
 * hidden button that makes a component read the shared state anew (`redrawProfile`).
 */
export class OpenerRegistry {
  private readonly entries = new Map<string, Entry>();

  /** Returns the function that ends the registration; call it when the component goes. */
  register(id: string, open: Opener, close?: () => unknown): () => void {
    const entry = this.entry(id);
    if (entry.open) throw new Error(`Two components answer to "${id}".`);
    entry.open = open;
    entry.close = close;
    entry.waiting?.tell();
    return () => {
      if (entry.open === open) this.entries.delete(id);
    };
  }

  has(id: string): boolean {
    return !!this.entries.get(id)?.open;
  }

  /** Calls the component that answers to the id, as soon as there is one. */
  async call(id: string, given: object = {}): Promise<void> {
    const entry = this.entry(id);
    if (!entry.open) {
      entry.waiting ??= waiting(async () => {
        const last = entry.waiting!.given;
        entry.waiting = undefined;
        await entry.open?.(last);
      });
      entry.waiting.given = given;
      return entry.waiting.there;
    }
    await entry.open(given);
  }

  close(id: string): void {
    this.entries.get(id)?.close?.();
  }

  private entry(id: string): Entry {
    let entry = this.entries.get(id);
    if (!entry) this.entries.set(id, (entry = {}));
    return entry;
  }
}

function waiting(then: () => Promise<void>): NonNullable<Entry['waiting']> {
  let tell!: () => void;
  const there = new Promise<void>((resolve) => (tell = resolve)).then(then);
  return { there, tell, given: {} };
}
