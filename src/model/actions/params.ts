import { readFields, type Fields, type ValuesOf } from './fields/field';
import { unknownOf } from './fields/fields';
import { KINDS } from './kinds';
import type { ActionRecord } from './record';
import type { ActionParam } from './types';

export type ActionKind = keyof typeof KINDS;
export type ParamOf<K extends ActionKind> = ValuesOf<(typeof KINDS)[K]['fields']>;

/** Kinds stored inside other actions or under an older name, and the kind each runs as. */
const SECOND_LEVEL = new Map<string, ActionKind>([
  ['moveBackAction', 'moveback'],
  ...(Object.keys(KINDS) as ActionKind[]).flatMap((kind) => {
    const { second } = recordOf(kind);
    return second ? [[second.kind, kind] as const] : [];
  }),
]);

/** The kind that a stored name runs as; undefined for a name that nothing runs. */
export function actionKind(name: string): ActionKind | undefined {
  return SECOND_LEVEL.get(name) ?? (Object.hasOwn(KINDS, name) ? (name as ActionKind) : undefined);
}

export function recordOf(kind: ActionKind): ActionRecord {
  return KINDS[kind] as unknown as ActionRecord;
}

/**
 * An action's own parameters, as it runs: every field with its default, every number within its range. The common
 * ones (`CommonParam`) stay on the action as it is stored.
 */
export function readParam<K extends ActionKind>(kind: K, param: ActionParam | undefined): ParamOf<K> {
  const { fields, settle, open } = recordOf(kind);
  const values = readFields<Fields>(fields, param ?? {});
  const settled = settle ? settle(values) : values;
  return { ...(open && unknownOf(param ?? {}, fields)), ...settled } as ParamOf<K>;
}
