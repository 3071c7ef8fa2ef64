import { fromFields, toFields, type ValueMap } from '../../documents/value';
import type { Fields } from '../../contracts';
import type { Change } from './documents';

/** A document store that is asked as pages ask it. */
export interface Asked {
  /** Host and port, with `http://` or `https://`. */
  address: string;
  project: string;
  /** What shows the store that somebody is signed in. */
  tokenOf(uid: string): string;
}

type Answer = { ok: true; body: unknown } | { ok: false };

/** One refusal is an answer; anything else that goes wrong is a fault of the case or the store. */
async function ask(store: Asked, uid: string, call: string, body: object): Promise<Answer> {
  const answer = await fetch(`${store.address}/v1/${rootOf(store)}${call}`, {
    method: 'POST',
    headers: uid ? { Authorization: `Bearer ${store.tokenOf(uid)}` } : {},
    body: JSON.stringify(body),
  });
  if (answer.ok) return { ok: true, body: await answer.json() };
  const text = await answer.text();
  // Many ask about the same document at once.
  if (answer.status === 409) return ask(store, uid, call, body);
  // What is too heavy is no fault either.
  if (answer.status === 403 || (answer.status === 400 && text.includes('bytes'))) return { ok: false };
  throw new Error(`${call}, asked by "${uid}", failed with ${answer.status}: ${text}`);
}

const rootOf = ({ project }: Asked) => `projects/${project}/databases/(default)/documents`;

/** Whether somebody may make these changes, which lie over what is stored, in one step. They are made then. */
export async function mayWrite(
  store: Asked,
  uid: string,
  changes: readonly (readonly [path: string, change: Change])[],
): Promise<boolean> {
  const writes = changes.map(([path, change]) => {
    const name = `${rootOf(store)}/${path}`;
    if (!change) return { delete: name };
    const fieldPaths = Object.keys(change).map((field) => `\`${field}\``);
    return { update: { name, fields: fromFields(change) }, updateMask: { fieldPaths } };
  });
  return (await ask(store, uid, ':commit', { writes })).ok;
}

/** Whether somebody may read a document, or all of a collection. */
export async function mayRead(store: Asked, uid: string, path: string): Promise<boolean> {
  const names = path.split('/');
  if (names.length % 2 === 0) return (await read(store, uid, path)) !== false;
  const collectionId = names.pop()!;
  const parent = names.length ? `/${names.join('/')}` : '';
  const structuredAggregationQuery = {
    structuredQuery: { from: [{ collectionId }] },
    aggregations: [{ alias: 'all', count: {} }],
  };
  return (await ask(store, uid, `${parent}:runAggregationQuery`, { structuredAggregationQuery })).ok;
}

/** A document as somebody sees it; false where they may not read it. */
export async function read(store: Asked, uid: string, path: string): Promise<Fields | undefined | false> {
  const answer = await ask(store, uid, ':batchGet', { documents: [`${rootOf(store)}/${path}`] });
  if (!answer.ok) return false;
  const [{ found }] = answer.body as [{ found?: { fields?: ValueMap } }];
  return found && toFields(found.fields ?? {});
}
