import { isRecord, storedValue, type Caption, type Field, type Fields, type Values } from './fields/field';
import { unknownOf } from './fields/fields';
import { readParam, recordOf, type ActionKind } from './params';

/** The kind's fields under a trigger. */
export function fieldsUnder(kind: ActionKind, trigger: string): Fields {
  const { fields } = recordOf(kind);
  return Object.fromEntries(Object.entries(fields).filter(([, { under }]) => !under || under(trigger)));
}

/**
 * What a form shows of a stored action: what is stored, untouched, and the defaults for the rest. Out of it comes
 * the same action again, unless somebody changes something.
 */
export function draftOf(kind: ActionKind, param: Values, trigger = ''): Values {
  return drafted(fieldsUnder(kind, trigger), param);
}

function drafted(fields: Fields, stored: Values): Values {
  const entries = Object.entries(fields).flatMap(([name, field]) => {
    const value = storedValue(stored, name, field);
    const shown = isGroup(field)
      ? { ...(isRecord(value) && value), ...drafted(field.control.fields, isRecord(value) ? value : {}) }
      : (value ?? stored[name] ?? field.read(undefined));
    return shown === undefined || field.drawnOnly || field.beside ? [] : [[name, shown]];
  });
  return Object.fromEntries(entries) as Values;
}

const isGroup = (field: Field): field is Field & { control: { as: 'group'; fields: Fields } } =>
  field.control.as === 'group';

/**
 * The parameters to store. The kind's fields are within their bounds; everything else that was stored stays: the
 * delay, the distance, the media time, and what no field knows. An action that nobody changed stays as it was.
 */
export function writeParam(kind: ActionKind, stored: Values, draft: Values, trigger = ''): Values {
  const fields = fieldsUnder(kind, trigger);
  if (!isNew(fields, stored) && isSame(draft, draftOf(kind, stored, trigger))) return stored;
  const values = Object.entries(fields).map(([name, field]) => [
    name,
    field.read((field.beside ? stored : draft)[name]),
  ]);
  const read = Object.fromEntries(values) as Values;
  const { settle, rewrite } = recordOf(kind);
  const settled = settle ? settle(read) : read;
  const written = {
    ...unknownOf(stored, valueFields(fields)),
    ...(rewrite ? rewrite(settled, readParam(kind, stored)) : settled),
  };
  return Object.fromEntries(Object.entries(written).filter(([, value]) => value !== undefined));
}

/** Nobody has set the action up yet. */
export function isNew(fields: Fields, stored: Values): boolean {
  const names = Object.entries(fields).flatMap(([name, { older = [] }]) => [name, ...older]);
  return !names.some((name) => !DISTANCE.has(name) && Object.hasOwn(stored, name));
}

/** The trigger editor writes them into every action. */
const DISTANCE = new Set(['dx', 'dy']);

const valueFields = (fields: Fields): Fields =>
  Object.fromEntries(Object.entries(fields).filter(([, { drawnOnly }]) => !drawnOnly));

export const isSame = (a: unknown, b: unknown): boolean =>
  JSON.stringify(sorted(a)) === JSON.stringify(sorted(b));

function sorted(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(sorted);
  if (!isRecord(value)) return value;
  return Object.fromEntries(
    Object.keys(value)
      .sort()
      .map((key) => [key, sorted(value[key])]),
  );
}

/** The numbers of a point are drawn, and are wrong, as one. */
function faultIn(fields: Fields, name: string, draft: Values): Caption | undefined {
  const { control, caption, fault } = fields[name]!;
  if (control.as !== 'point') return caption && fault?.(draft[name], draft);
  const ofNumbers = control.names.map((each) => fields[each]?.fault?.(draft[each], draft));
  return ofNumbers.find(Boolean) ?? fault?.(undefined, draft);
}

/** What stands in the way of running the action, by the field's path, such as "end.distance". */
export function faultsOf(fields: Fields, draft: Values, path = ''): ReadonlyMap<string, Caption> {
  const faults = new Map<string, Caption>();
  for (const [name, field] of Object.entries(fields)) {
    if (field.when && !field.when(draft)) continue;
    const fault = faultIn(fields, name, draft);
    if (fault) faults.set(path + name, fault);
    if (!isGroup(field)) continue;
    const inner = isRecord(draft[name]) ? draft[name] : {};
    for (const [at, text] of faultsOf(field.control.fields, inner, `${path}${name}.`)) faults.set(at, text);
  }
  return faults;
}
