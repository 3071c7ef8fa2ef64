type Send = (wish: object, signal?: AbortSignal) => Promise<unknown>;

/** Milliseconds after which a write no longer holds up those behind it. */
const PATIENCE = 30_000;

/** The door for the realtime store. */
export class ValuesDoor {
  private last: Promise<unknown> = Promise.resolve();
  private readonly watchers = new Set<{ path: string; look(): void }>();

  constructor(private readonly ask: Send) {}

  read(path: string): Promise<unknown> {
    return this.ask({ realtime: { path } });
  }

  /** Null removes. */
  set(path: string, value: unknown): Promise<void> {
    return this.write(path, { set: value });
  }

  change(path: string, fields: object): Promise<void> {
    return this.write(path, { change: fields });
  }

  /** No news come through a door: it tells the value now, and whenever this page has changed it. */
  watch(path: string, told: (value: unknown) => void, failed: (error: Error) => void): () => void {
    let looks = 0;
    const look = () => {
      const own = ++looks;
      const counts = () => own === looks && this.watchers.has(watcher);
      this.read(path).then(
        (value) => counts() && told(value),
        (error: Error) => counts() && failed(error),
      );
    };
    const watcher = { path, look };
    this.watchers.add(watcher);
    look();
    return () => this.watchers.delete(watcher);
  }

  /** One after the other, as over the store's own line: nobody hangs up before they have rung. */
  private async write(path: string, what: object): Promise<void> {
    const wish = { realtime: { path, ...structuredClone(what) } };
    const writing = this.last.then(() => this.ask(wish, AbortSignal.timeout(PATIENCE)));
    this.last = writing.catch(() => undefined);
    await writing;
    for (const watcher of this.watchers)
      if (isWithin(path, watcher.path) || isWithin(watcher.path, path)) watcher.look();
  }
}

const isWithin = (path: string, place: string) => `${path}/`.startsWith(`${place}/`);
