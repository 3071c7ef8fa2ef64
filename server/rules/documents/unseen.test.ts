/*
 * Puts the same questions about each document hidden from a stranger twice, first while it stands
 * and again once it has been removed, and expects the same answers word for word. Reads and
 * commits go over HTTP to the small world's port, while the questions at the door call `writeFor`
 * directly. The world is shared by all rounds, so a document removed in one is gone for those
 * after it.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { documentRules } from '.';
import type { Platform } from '../../contracts';
import { root } from '../../documents/question';
import type { Write } from '../../documents/write';
import { writeFor } from '../../door/write';
import { callerOf, documentsThere, valueThere } from '../cases';
import { smallWorld } from '../testing';

const stranger = 'zeca';
/** Everybody may write something new there, under an id that says nothing. */
const letterBoxes = /^(remove-email|contact-message)\//;

let world: Awaited<ReturnType<typeof smallWorld>>;
beforeAll(async () => {
  world = await smallWorld();
});
afterAll(() => world.close());

/**
 * A path stays in the list only when `mayRead` is false outright: a function that shows part of
 * the document counts as seeing it.
 */
const hiddenFrom = (uid: string) =>
  Object.keys(documentsThere).filter(
    (path) => !letterBoxes.test(path) && !documentRules.mayRead({ path, ...world.asking(callerOf(uid)!) }),
  );

async function ask(call: string, body: object, uid = stranger): Promise<string> {
  const answer = await fetch(`http://127.0.0.1:${world.port}/v1/${root}:${call}`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${uid}` },
    body: JSON.stringify(body),
  });
  return `${answer.status} ${await answer.text()}`;
}

/** Whatever somebody can ask of a document, and have done to it under a condition. `time`: when it was last changed. */
function* questions(path: string, time: string): Generator<[what: string, () => Promise<string>]> {
  const name = `${root}/${path}`;
  const changes: Write[] = [
    { verify: name },
    { update: { name, fields: {} }, updateMask: { fieldPaths: ['x'] } },
    { delete: name },
  ];
  // With three changes, these four conditions, and each write sent alone and with `wrong`, there
  // are 3 × 4 × 2 = 24 commits; one read and two calls at the door make 27 questions a document.
  const conditions = [undefined, { exists: true }, { exists: false }, { updateTime: time }];
  // What is wrong with another change would tell that the first one was in order.
  const wrong: Write = { update: { name: `${root}/users/${stranger}` }, currentDocument: { exists: true } };
  yield ['read', () => ask('batchGet', { documents: [name] })];
  for (const change of changes)
    for (const currentDocument of conditions) {
      const write = { ...change, ...(currentDocument && { currentDocument }) };
      yield [JSON.stringify(write), () => ask('commit', { writes: [write] })];
      yield [`${JSON.stringify(write)}, and more`, () => ask('commit', { writes: [write, wrong] })];
    }
  const realtime = { get: async (place: string) => valueThere(place.split('/')) } as Platform['realtime'];
  for (const read of [{ delete: name }, { update: { name, fields: {} } }])
    yield [
      `${JSON.stringify(read)} seen at the door`,
      () =>
        writeFor({ documents: world.api, realtime }, callerOf(stranger), { reads: [read], writes: [] }).then(
          () => 'done',
          String,
        ),
    ];
}

test('who may not see a document hears the same whether it is there or not', async () => {
  const hidden = hiddenFrom(stranger);
  // Were the list empty, the loop would have nothing to compare and the test would pass without
  // asking anything.
  expect(hidden.length).toBeGreaterThan(5);
  const told: string[] = [];
  for (const path of hidden) {
    // Fetched before the removal and used in both rounds: the time is part of the question's text,
    // by which the earlier answer is found again.
    const updateTime = await changed(path);
    const answers = new Map<string, string>();
    for (const [what, answer] of questions(path, updateTime)) answers.set(what, await answer());
    await world.api.remove(path);
    for (const [what, answer] of questions(path, updateTime)) {
      const now = await answer();
      if (now !== answers.get(what)) told.push(`${path}, ${what}: ${answers.get(what)} / ${now}`);
    }
  }
  expect(told).toEqual([]);
});

/** When it was last changed, which somebody knows who may see it. What only the server reads nobody knows of. */
async function changed(path: string): Promise<string> {
  if (/^(ids|clearing)\//.test(path)) return new Date(0).toISOString();
  // Parts of the path are tried as ids, since a document often bears its reader's: `users/x` is
  // asked for as `users`, as `x`, then as `carla`.
  for (const uid of [...path.split('/'), 'carla']) {
    const answer = await ask('batchGet', { documents: [`${root}/${path}`] }, uid);
    const time = /"updateTime":"([^"]+)"/.exec(answer)?.[1];
    if (time) return time;
  }
  throw new Error(`Nobody sees ${path}.`);
}
