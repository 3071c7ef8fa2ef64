import type { ActionTrigger, ItemTrigger, TriggerMap } from '../../../model/actions';
import { faultsOf } from '../../../model/actions/editing';
import { isRecord, type Field, type Fields, type Values } from '../../../model/actions/fields/field';

/** An action whose form was left before all of it could be stored, or went with its page. */
export interface Unfinished {
  trigger: ItemTrigger;
  kind: string;
  /** What stands in its form and not in the record. */
  typed: Values;
  /** What was set around the form, such as how near is near. */
  beside: Values;
  triggers?: TriggerMap;
  inner?: UnfinishedInner;
}

/** One that follows on it, likewise. */
export interface UnfinishedInner {
  trigger: ActionTrigger;
  index: number;
  kind: string;
  typed: Values;
}

/** The form of an action inside another. */
export interface InnerForm {
  /** False when something stands in the way. */
  finish(): boolean;
  /** Stores all that can be, and gives what can't. */
  leave(): UnfinishedInner | undefined;
  unsaved(): UnfinishedInner | undefined;
}

/** What a form holds that `before` didn't. */
export const changedIn = (now: Values, before: Values, isSame: (a: unknown, b: unknown) => boolean): Values =>
  Object.fromEntries(Object.entries(now).filter(([name, value]) => !isSame(value, before[name])));

const MENDED: readonly Field['control']['as'][] = ['number', 'range', 'point', 'colour'];

/**
 * What was typed, with each refused number and colour as it was before. Undefined when something else is wrong: half an address or
 * a missing choice would make another action of it.
 */
export function withoutRefused(fields: Fields, typed: Values, before: Values): Values | undefined {
  const mended = mend(fields, typed, before);
  return faultsOf(fields, mended).size ? undefined : mended;
}

function mend(fields: Fields, typed: Values, before: Values): Values {
  const faults = faultsOf(fields, typed);
  const entries = Object.entries(fields).flatMap(([name, { control }]) => {
    if (control.as === 'group')
      return [[name, mend(control.fields, inside(typed, name), inside(before, name))]];
    if (!faults.has(name) || !MENDED.includes(control.as)) return [];
    return (control.as === 'point' ? control.names : [name]).map((each) => [each, before[each]]);
  });
  return { ...typed, ...(Object.fromEntries(entries) as Values) };
}

const inside = (values: Values, name: string): Values => (isRecord(values[name]) ? values[name] : {});
