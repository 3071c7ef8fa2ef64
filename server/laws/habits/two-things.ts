import { documentLike } from '../making';
import { plantedFiles } from '../planted';
import { anyId, samples } from '../there';
import { familyOf, topOf } from '../told';
import { witness } from '../witness';
import type { Habit, Move } from '.';

/** Founds something under a name that something else has already, and tries what that gives a right to. */
export const twoThings: Habit = function* (stage, by) {
  const who = by.pick(stage.strangers.filter(({ name }) => !name.startsWith('guest')));
  const top = by.pick(['rooms', 'rooms', 'events', 'events', 'social-rooms', 'npcs', 'eventOnApp']);
  const id = anyId(by);
  const sample = by.pick([...witness.documents.keys()].filter((path) => topOf(path) === top));
  const { ok } = yield { who: who.name, do: 'write', writes: [documentLike(sample, who, by, id)] };
  if (!ok) return;
  const has = (path: string) => path.split('/').includes(id);
  const others: Move[] = [
    ...samples([...witness.documents.keys()].filter(has), familyOf, by).flatMap((path): Move[] => [
      { who: who.name, do: 'read', path },
      { who: who.name, do: 'write', writes: [{ path, change: { name: 'x' } }] },
      ...(path === `${top}/${id}` ? [] : [{ who: who.name, do: 'write' as const, writes: [{ path }] }]),
    ]),
    ...samples([...witness.values.keys()].filter(has), topOf, by).flatMap((path): Move[] => [
      { who: who.name, do: 'hear', path },
      { who: who.name, do: 'tell', by: 'p', path, value: null },
    ]),
    ...plantedFiles()
      .filter(has)
      .map((path): Move => ({ who: who.name, do: 'upload', path })),
  ];
  for (const one of by.some(others, 8)) yield one;
  yield { who: who.name, do: 'write', writes: [{ path: `${top}/${id}` }] };
};
