import { readFileSync, readdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';
import type { ToWorldKind } from './messages';

/**
 * Messages that the world doesn't answer: they only tell it what it has no part in. The list only gets shorter. What the
 * shell answers, its features say.
 */
const worldIsDeafTo: ToWorldKind[] = [
  'chatControl',
  'payForEvent',
  'removeContainerMemoryItem',
  'share',
  'toggleMap',
];

const home = fileURLToPath(new URL('..', import.meta.url));
const read = (path: string) => readFileSync(`${home}/${path}`, 'utf8');
const all = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].map((found) => found[1]!);

/** Every kind of message that some file below the folder waits for, in one of the ways there are. */
function heardIn(folder: string): Set<string> {
  const files = readdirSync(`${home}/${folder}`, { recursive: true, encoding: 'utf8' });
  const sources = files.filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'));
  const ways =
    /(?:\bhandle\(|\binbox\.take\(|\bkind [!=]== |\baddEventListener\(|\[(?='\w+', \())\s*'(\w+)'/g;
  return new Set(sources.flatMap((file) => all(read(`${folder}/${file}`), ways)));
}

test('the world answers every kind of message it may get', () => {
  const body = read('bridge/to-world.ts').split('export interface ToWorldKinds {')[1]!.split('\n}')[0]!;
  const kinds = all(body, /^ {2}(\w+):/gm);
  expect(kinds.length).toBeGreaterThan(50);
  const heard = new Set([...heardIn('world'), ...heardIn('pages/race')]);
  expect(kinds.filter((kind) => !heard.has(kind)).sort()).toEqual([...worldIsDeafTo].sort());
});
