import type { Store } from '../store';
import type { Database } from './database';

export interface Farewell {
  base: readonly string[];
  values: [way: readonly string[], value: unknown][];
}

/**
 * What clients left to be done when they leave. It is kept on disk too: a server that was killed does it at its
 * next start, else everybody who was there would seem to be there for ever.
 */
export class Farewells {
  private readonly table;

  constructor(
    store: Store,
    private readonly database: Database,
  ) {
    this.table = store.table<Farewell[]>('realtime-farewells');
    for (const session of [...this.table.getKeys()]) this.run(session);
  }

  get(session: string): Farewell[] {
    return this.table.get(session) ?? [];
  }

  set(session: string, farewells: Farewell[]): void {
    if (farewells.length) this.table.putSync(session, farewells);
    else this.table.removeSync(session);
  }

  run(session: string): void {
    for (const { base, values } of this.get(session)) this.database.write(base, values);
    this.table.removeSync(session);
  }
}
