/*
 * Checks who may read and move the cards of a company's task boards: its workers, and visitors as
 * far as a room of that company shows a list. The records give the company "mill" three lists, of
 * which the hall shows two, and the room of another company shows the third. Ben is no worker, so
 * what he may do rests on the room that he names.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Fields } from '../contracts';
import { openTown, type Town } from './testing';

const shows = (list: string): Fields => ({
  triggers: { onClick: [{ kind: 'container', param: { isTrello: true, trelloListId: list } }] },
});
const documents = new Map<string, Fields>([
  ['companies/mill', { dbId: 'mill', workers: [{ uid: 'ana' }] }],
  ['rooms/hall', { id: 'hall', company: 'mill', trello: { list: 'doing' } }],
  ['rooms/den', { id: 'den', company: 'other' }],
  ['roomObjects/hall/itens/board', shows('todo')],
  ['roomObjects/den/itens/board', shows('secret')],
  ['task-boards/mill', { boards: [], lists: ['todo', 'doing', 'secret'].map((id) => ({ id, board: 'b' })) }],
  ['task-boards/mill/cards/1', { name: 'Grind', list: 'todo' }],
  ['task-boards/mill/cards/2', { name: 'Sell', list: 'secret' }],
]);

let town: Town;
beforeAll(async () => {
  town = await openTown(['ana', 'ben'], documents);
  for (const room of ['hall', 'den']) await town.enter('ben', room);
});
afterAll(() => town.close());

test.each([
  ['ana', 'secret', undefined, 200],
  ['ben', 'todo', 'hall', 200],
  ['ben', 'todo', undefined, 403],
  ['ben', 'secret', 'hall', 403],
  ['ben', 'secret', 'den', 403],
])('%s reads the list "%s" in the room %s: %i', async (as, listId, room, status) => {
  // Without a room the field is left out altogether; otherwise the text "undefined" would be sent
  // as a room.
  const query = new URLSearchParams({ companyId: 'mill', listId, ...(room && { room }) });
  expect((await town.ask(`/functions/main/getListCards?${query}`, { as })).status).toBe(status);
});

test('visitors move the cards that hang in the room, and no others', async () => {
  const move = async (card: string, toListId: string) => {
    const body = { companyId: 'mill', toListId, cardsToMove: [card], room: 'hall' };
    return (await town.ask('/functions/main/moveCardsToList', { as: 'ben', body })).status;
  };
  expect(await move('2', 'todo')).toBe(403);
  expect(await move('1', 'secret')).toBe(403);
  expect(await move('1', 'doing')).toBe(200);
  // Both lists belong to the hall, yet the way back is refused until an object with the card's id
  // and name stands in the room.
  expect(await move('1', 'todo')).toBe(403);
  await town.documents.set('roomObjects/hall/itens/1', { name: 'Grind' });
  expect(await move('1', 'todo')).toBe(200);
  expect((await town.documents.get('task-boards/mill/cards/1'))?.list).toBe('todo');
});
