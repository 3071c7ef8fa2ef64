/*
 * Checks how moves are noted and taken back, with hosts that hold just a room and a small store.
 * An entry in the shared `editors` list stands for an open editor. Moves come in through
 * `storePlace` or straight through `noteMove`, and `undoLook` takes them back. The cases cover a
 * move with and without an editor, a step back before storing has ended, and two at once.
 */
import { afterEach, expect, test } from 'vitest';
import type { ItemDocument } from '../../../model/item';
import type { Host } from '../../host/core/host';
import { editors, noteMove } from '../../host/core/steps';
import { storePlace } from '../../host/feeds/in-hand';
import { undoLook } from '../rooms/edits';

// The list is shared by the whole module, so an editor left in it would count as open in the next
// test.
afterEach(() => void editors.splice(0));

test.each([
  ['in an open editor goes back where it stood', true, 1],
  ['in passing stays', false, 5],
])('what is moved %s', async (_what, edits, x) => {
  let stored: ItemDocument = { objectId: 'sofa', name: 'Sofa', position: { x: 1, y: 1, z: 0 }, space: 0 };
  const room = { id: String(edits), user: 'ana' };
  const host = {
    state: { room, grounds: { room }, instagramUser: { uid: 'ana' } },
    backend: {
      items: {
        present: () => [stored],
        change: async (_place: unknown, _item: unknown, changes: object) =>
          Boolean((stored = { ...stored, ...changes })),
        // What was before is laid over what is stored now, so a field it does not name keeps its
        // newer value.
        takeBack: async (_place: unknown, _item: unknown, { before }: { before: object }) =>
          Boolean((stored = { ...stored, ...before })),
      },
    },
  } as unknown as Host;
  if (edits) editors.push(() => undefined);
  await storePlace({ param: { ...stored, position: { x: 5, y: 1, z: 0 } } }, host);
  // A rename after the move: taking the move back must leave 'Bench' alone and change only where
  // it stands.
  stored = { ...stored, name: 'Bench' };
  await undoLook(host);
  expect(stored).toMatchObject({ name: 'Bench', position: { x } });
});

test('whoever takes a step back before it is stored means this one, and what came to nothing is none', async () => {
  const back: unknown[] = [];
  const takeBack = async (_place: unknown, { objectId }: ItemDocument) => void back.push(objectId);
  const room = { id: 'early' };
  const host = { state: { room }, backend: { items: { takeBack } } } as unknown as Host;
  editors.push(() => undefined);
  let store = (_isThere: boolean) => {};
  // The sofa is stored, the lamp is still waiting, and the chair, the newest, came to nothing.
  const outcomes = { sofa: true, lamp: new Promise<boolean>((done) => (store = done)), chair: false };
  for (const [objectId, stored] of Object.entries(outcomes))
    noteMove(
      room.id,
      { objectId } as ItemDocument,
      { position: { x: 1, y: 1, z: 0 } },
      Promise.resolve(stored),
    );
  const undone = undoLook(host);
  // The lamp is stored only after the step back was asked for. The chair is skipped and the sofa,
  // an older step, stays.
  store(true);
  await undone;
  expect(back).toEqual(['lamp']);
});

test('two steps back at once end where the first one began', async () => {
  let position = { x: 2, y: 0, z: 0 };
  const room = { id: 'hasty' };
  // What is asked for first is slow.
  const waits = [20, 0];
  const takeBack = async (_place: unknown, _item: unknown, { before }: { before: ItemDocument }) => {
    await new Promise((resolve) => setTimeout(resolve, waits.shift()));
    position = before.position as typeof position;
  };
  const host = { state: { room }, backend: { items: { takeBack } } } as unknown as Host;
  editors.push(() => undefined);
  // Notes two moves, from 0 to 1 and from 1 to 2.
  for (const x of [0, 1])
    noteMove(
      room.id,
      { objectId: 'sofa', position: { x, y: 0, z: 0 } },
      { position: { x: x + 1, y: 0, z: 0 } },
    );
  // The first step back leads to 1 and takes 20 ms, the second leads to 0 and takes none. Were
  // they to run side by side, the slow one would end last and leave 1.
  await Promise.all([undoLook(host), undoLook(host)]);
  expect(position.x).toBe(0);
});
