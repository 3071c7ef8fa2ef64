import { readFileSync, readdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { expect, it } from 'vitest';
import type { FromWorldKind, ToWorldKind } from './messages';

/** Messages that nobody answers yet. These lists only get shorter. */
const shellIsDeafTo: FromWorldKind[] = [
  'addObject',
  'addToContainer',
  'addToTable',
  'editObject',
  'itemWrit',
  'jitsiOff',
  'keyAction',
  'link',
  'recipe',
  'saveLocalTalk',
  'saveTransparency',
  'selectAvatar',
  'shareItemToUsers',
  'symplaLogin',
  'updateRoomObject',
  'walking',
  'writ',
];
const worldIsDeafTo: ToWorldKind[] = [
  'avatarChange',
  'chatControl',
  'itemEdit',
  'jobTriggers',
  'payForEvent',
  'removeContainerMemoryItem',
  'share',
  'startStream',
  'toggleMap',
  'updateItemAnimation',
  'updateVideoconf',
  'writResult',
];

const home = fileURLToPath(new URL('..', import.meta.url));
const read = (path: string) => readFileSync(`${home}/${path}`, 'utf8');
const all = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].map((found) => found[1]!);

/** Every kind of message that some file below the folder waits for, in one of the ways there are. */
function heardIn(folder: string): Set<string> {
  const files = readdirSync(`${home}/${folder}`, { recursive: true, encoding: 'utf8' });
  const sources = files.filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'));
  const ways = /(?:\bhandle\(|\binbox\.take\(|\bkind === |\baddEventListener\(|\[(?='\w+', \())\s*'(\w+)'/g;
  return new Set(sources.flatMap((file) => all(read(`${folder}/${file}`), ways)));
}

it.each([
  ['the shell', 'bridge/from-world.ts', 'FromWorldKinds', 'shell', shellIsDeafTo],
  ['the world', 'bridge/to-world.ts', 'ToWorldKinds', 'world', worldIsDeafTo],
])('%s answers every kind of message it may get', (_who, file, catalogue, folder, deafTo) => {
  const body = read(file).split(`export interface ${catalogue} {`)[1]!.split('\n}')[0]!;
  const kinds = all(body, /^ {2}(\w+):/gm);
  expect(kinds.length).toBeGreaterThan(50);
  const heard = heardIn(folder);
  expect(kinds.filter((kind) => !heard.has(kind)).sort()).toEqual([...deafTo].sort());
});
