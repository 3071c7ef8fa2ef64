import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll } from 'vitest';
import { createAccounts } from '../../accounts';
import type { Platform } from '../../contracts';
import { createDocuments } from '../../documents';
import { documentRules } from '../../rules/documents';
import { openStore } from '../../store';

/** A platform with nothing but the real document store, which goes when the file's tests have ended. */
export function documentsAlone(name: string): Platform {
  const folder = mkdtempSync(join(tmpdir(), `${name}-`));
  const store = openStore(folder);
  const { api: documents, close } = createDocuments({
    store,
    accounts: createAccounts(store).api,
    rules: documentRules,
  });
  afterAll(async () => {
    close();
    await store.close();
    rmSync(folder, { recursive: true });
  });
  return { documents } as Platform;
}
