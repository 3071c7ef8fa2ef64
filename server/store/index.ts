import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { open, type Database, type Key } from 'lmdb';
import { letOthersOpen } from './beside';
import { checkWhole } from './damage';
import { Disk } from './disk-full';
import { lastWriteIn, noteLastWrite } from './last-write';
import { holdFolder, isMarked, keptLedger } from './lock';
import { Together, type Ended } from './together';

export { checkRoom, DiskFull, ifThereIsRoom } from './disk-full';
export { isDamage } from './damage';
export { FolderInUse } from './lock';

/** The one embedded database that all services share. Each service keeps its own tables. */
export interface Store {
  /** A table with ordered keys. Names are fixed in the code, one service a name. */
  table<V, K extends Key = string>(name: string): Database<V, K>;
  /**
   * Runs several writes as one step: all of them are kept or none is. Throws when the disk refuses them.
   * (The database's own asynchronous `transaction()` never ends on Node.js 20, and its asynchronous writes
   * end the process when the disk is full.)
   */
  atomically<T>(write: () => T): T;
  /**
   * The same for those who write often: steps asked for at the same time go to the disk together. Resolves
   * when the step would survive the end of the process. Use `putSync` and `removeSync` in it, as above.
   */
  soon<T>(write: () => T, ended?: Ended): Promise<T>;
  /** The server before this one was ended in the middle of its work. */
  readonly wasCutOff: boolean;
  /** An older version has written since, which doesn't keep the ledger of who keeps how much. */
  readonly hasStrangeWrites: boolean;
  close(): Promise<void>;
}

export function openStore(dataDir: string): Store {
  mkdirSync(dataDir, { recursive: true });
  checkWhole(dataDir);
  const wasCutOff = isMarked(dataDir);
  const keptIt = keptLedger(dataDir);
  const release = holdFolder(dataDir);
  const root = open({ path: join(dataDir, 'store'), maxDbs: 64 });
  const lastStep = () => (root.getStats() as { lastTxnId: number }).lastTxnId;
  const hasStrangeWrites = wasCutOff ? !keptIt : lastWriteIn(dataDir) !== lastStep();
  const endLetting = letOthersOpen(dataDir);
  const disk = new Disk(dataDir);
  const onDisk = <T>(write: () => T): T => {
    disk.check();
    try {
      return write();
    } catch (error) {
      throw disk.reasonFor(error);
    }
  };
  const atomically = <T>(write: () => T): T => onDisk(() => root.transactionSync(write));
  const together = new Together(atomically);
  return {
    table: <V, K extends Key = string>(name: string) => {
      const table = root.openDB<V, K>({ name });
      // What is written outside of a step fails in the same words.
      const put = table.putSync.bind(table) as (...entry: unknown[]) => boolean;
      const remove = table.removeSync.bind(table) as (...entry: unknown[]) => boolean;
      return Object.assign(table, {
        putSync: (...entry: unknown[]) => onDisk(() => put(...entry)),
        removeSync: (...entry: unknown[]) => onDisk(() => remove(...entry)),
      });
    },
    atomically,
    wasCutOff,
    hasStrangeWrites,
    soon: (write, ended) => together.add(write, ended),
    close: async () => {
      together.flush();
      noteLastWrite(dataDir, lastStep());
      await root.close();
      endLetting();
      release();
    },
  };
}
