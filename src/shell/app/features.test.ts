/*
 * Compares the message kinds that the host handles with those declared for the world, first for
 * each feature and then for the whole.
 */
import { readFileSync } from 'node:fs';
import ts from 'typescript';
import { expect, test } from 'vitest';
import { handledKinds, NEEDS_NO_ANSWER } from '../host/core/dispatcher';
import type { Feature } from '../host/feature';
import '../host/feeds';
import '../host/handlers';
import '../host/requests';
import * as registered from './features';

const features: Feature[] = Object.values(registered);
/** The page's own signals, which the host hears before any handler. */
const SIGNALS = ['loadProgress', 'worldReady'];

/**
 * An interface is gone at run time, so its member names are read from the source text. The path is
 * relative: the tests must start in the project's root.
 */
function messagesOfTheWorld(): string[] {
  const file = 'src/bridge/from-world.ts';
  const source = ts.createSourceFile(file, readFileSync(file, 'utf8'), ts.ScriptTarget.Latest);
  const kinds = source.statements.find(
    (statement): statement is ts.InterfaceDeclaration =>
      ts.isInterfaceDeclaration(statement) && statement.name.text === 'FromWorldKinds',
  );
  return kinds!.members.map((member) => (member.name as ts.Identifier).text);
}

// @alone: what others have loaded answers already.
test('features answer what they say they do, and nothing from the world is forgotten', async () => {
  for (const { world } of features) {
    // Features load one after another, so that each difference belongs to one feature.
    const before = new Set(handledKinds());
    await world?.load();
    const added = handledKinds().filter((kind) => !before.has(kind));
    expect(added.sort()).toEqual([...(world?.answers ?? [])].sort());
  }
  const known = [...handledKinds(), ...NEEDS_NO_ANSWER, ...SIGNALS];
  // Lists, not sets: a kind that is both handled and listed as needing no answer appears twice and
  // fails.
  expect(known.sort()).toEqual(messagesOfTheWorld().sort());
});
