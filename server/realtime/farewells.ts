import type { Caller } from '../contracts';
import type { RealtimeRules } from '../rules/realtime';
import { DiskFull, type Store } from '../store';
import type { Database } from './database';

export interface Farewell {
  base: readonly string[];
  values: [way: readonly string[], value: unknown][];
  /** Who has left it. */
  by?: Caller;
}

/**
 * What clients left to be done when they leave. It is kept on disk too: a server that was killed does it at its
 * next start, else everybody who was there would seem to be there for ever.
 */
export class Farewells {
  private readonly table;
  private readonly setAside;

  constructor(
    store: Store,
    private readonly database: Database,
    private readonly rules: Pick<RealtimeRules, 'mayWrite'>,
  ) {
    this.table = store.table<Farewell[]>('realtime-farewells');
    this.setAside = store.table<Farewell>('realtime-farewells-set-aside');
    for (const session of [...this.table.getKeys()]) this.run(session);
  }

  get(session: string): Farewell[] {
    return this.table.get(session) ?? [];
  }

  set(session: string, farewells: Farewell[]): void {
    if (farewells.length) this.table.putSync(session, farewells);
    else this.table.removeSync(session);
  }

  /** Whoever has been away so long that others are there by now, or lost a right since, takes nothing away any more. */
  run(session: string): void {
    this.get(session).forEach((farewell, index) => {
      const { base, values, by } = farewell;
      try {
        const written = values.map(([below, value]) => [[...base, ...below], value] as const);
        if (this.rules.mayWrite(by, written)) this.database.write(base, values);
      } catch (error) {
        if (error instanceof DiskFull) throw error;
        // One that cannot be carried out must not keep the others back, nor the server's start.
        console.error(`A farewell to ${base.join('/')} was set aside:`, error);
        this.setAside.putSync(`${session} ${index}`, farewell);
      }
    });
    this.table.removeSync(session);
  }
}
