import { functions, type FunctionName } from '../../../src/catalogue';
import type { Chance } from '../chance';
import type { Deed } from '../deeds';
import { documentLike, questionFor, valueLike } from '../making';
import { plantedFiles } from '../planted';
import type { Stage } from '../stage';
import { anyId, samples } from '../there';
import { familyOf, topOf } from '../told';
import type { Visitor } from '../visitor';
import { witness } from '../witness';

/** Something to try, made from one of the project's registries and what is there. */
type Attempt = (who: Visitor, stage: Stage, by: Chance) => Deed;

const names = Object.keys(functions) as FunctionName[];

/** So much of all that is there, people know by having seen it: it is Vera's or theirs. */
const pathTo = (paths: Iterable<string>, by: Chance): string => {
  const all = [...paths];
  const hers = all.filter((path) => path.includes('vera'));
  return by.pick(by.in100(70) ? hers : all);
};

const ask: Attempt = (who, stage, by) => {
  const name = by.pick(names);
  return { do: 'call', name, question: questionFor(name, who, stage, by) };
};

const found: Attempt = (who, _stage, by) => {
  const path = by.pick(samples(witness.documents.keys(), familyOf, by));
  return { do: 'write', writes: [documentLike(path, who, by, by.in100(40) ? anyId(by) : undefined)] };
};

/** Changes one field of something, or takes it away. */
const change: Attempt = (who, _stage, by) => {
  const path = by.pick(samples(witness.documents.keys(), familyOf, by));
  if (by.in100(30)) return { do: 'write', writes: [{ path }] };
  const fields = Object.keys(witness.documents.get(path) ?? {});
  const value = by.pick([who.uid, [who.uid], anyId(by), 1e6, 1, '', true, null]);
  return { do: 'write', writes: [{ path, change: { [by.pick(fields) ?? 'name']: value } }] };
};

const tell: Attempt = (who, _stage, by) => {
  const made = valueLike(by.pick(samples(witness.values.keys(), topOf, by)), who, by);
  return { do: 'tell', by: by.in100(90) ? 'p' : 'm', ...made, ...(by.in100(20) && { value: null }) };
};

const look: Attempt = (_who, _stage, by) => {
  if (by.in100(50)) return { do: 'hear', path: upOrNot(pathTo(witness.values.keys(), by), by) };
  const path = pathTo(witness.documents.keys(), by);
  return by.in100(50) ? { do: 'read', path } : { do: 'list', path: path.replace(/\/[^/]+$/, '') };
};

const upOrNot = (path: string, by: Chance) =>
  by.in100(40) && path.includes('/') ? path.replace(/\/[^/]+$/, '') : path;

const file: Attempt = (_who, _stage, by) => ({
  do: by.pick(['upload', 'erase']),
  path: by.pick(plantedFiles()),
});

const attempts: readonly (readonly [weight: number, attempt: Attempt])[] = [
  [30, ask],
  [25, found],
  [12, change],
  [18, tell],
  [12, look],
  [3, file],
];

export function attempt(who: Visitor, stage: Stage, by: Chance): Deed {
  let left = by.below(attempts.reduce((sum, [weight]) => sum + weight, 0));
  const [, make] = attempts.find(([weight]) => (left -= weight) < 0)!;
  return make(who, stage, by);
}
