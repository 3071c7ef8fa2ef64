import type { Documents, Fields } from '../contracts';
import type { Commits } from './commits';
import { checkPath, idOf } from './paths';
import type { DocumentTable } from './table';
import { fromFields, toFields } from './value';
import type { Write } from './write';

const root = 'projects/local/databases/(default)/documents/';

/** The documents for the server's own code. Its writes reach live queries like everybody's. */
export function serverSide(table: DocumentTable, commits: Commits): Documents {
  const read = (path: string): Fields | undefined => {
    const version = table.get(checkPath(path));
    return version && toFields(version.fields);
  };
  const write = async (...writes: Write[]) => void (await commits.byServer(() => writes));
  const replace = (path: string, fields: Fields): Write => ({
    update: { name: root + checkPath(path), fields: fromFields(fields) },
  });
  return {
    get: async (path) => read(path),
    list: async (collection) => {
      return new Map([...table.list(collection)].map(({ path, fields }) => [idOf(path), toFields(fields)]));
    },
    set: (path, fields) => write(replace(path, fields)),
    update: (path, fields) => {
      const steps = Object.entries(fields).filter(([, value]) => value !== undefined);
      return write({
        ...replace(path, nested(steps)),
        updateMask: { fieldPaths: steps.map(([name]) => name) },
        currentDocument: { exists: true },
      });
    },
    remove: (path) => write({ delete: root + checkPath(path) }),
    transact: async (path, change) => {
      await commits.byServer(() => {
        const after = change(read(path));
        return [after ? replace(path, after) : { delete: root + checkPath(path) }];
      });
    },
  };
}

/** `{ 'a.b': 1 }` as `{ a: { b: 1 } }`. */
function nested(steps: [string, Fields[string]][]): Fields {
  const fields: Fields = {};
  for (const [path, value] of steps) {
    const names = path.split('.');
    const last = names.pop()!;
    let place = fields;
    for (const name of names) place = (place[name] ??= {}) as Fields;
    place[last] = value;
  }
  return fields;
}
